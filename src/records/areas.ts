/** Province, city or county, with what lies in it. */
export interface AreaNode {
  /** Six digits. */
  value: string
  label: string
  children?: AreaNode[]
}

/** The name of an area, wherever it lies; a text that is no known code stays as it is. */
export function areaLabel(areas: AreaNode[], code?: string | null): string {
  return labelWithin(areas, code) ?? code ?? ''
}

function labelWithin(areas: AreaNode[] = [], code?: string | null): string | undefined {
  for (const { value, label, children } of areas) {
    const found = value === code ? label : labelWithin(children, code)
    if (found)
      return found
  }
}
