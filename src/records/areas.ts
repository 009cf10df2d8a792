import type { Code } from './codes'
import { is } from './codes'

/** A province, city or county, with the areas in it. */
export interface AreaNode {
  /** Six digits. */
  value: string
  label: string
  children?: AreaNode[]
}

/** The name of an area of any level; an unknown code is returned as it is. */
export function areaLabel(areas: AreaNode[], code?: string | null): string {
  return labelWithin(areas, code) ?? code ?? ''
}

function labelWithin(areas?: AreaNode[] | null, code?: string | null): string | undefined {
  for (const { value, label, children } of areas ?? []) {
    const found = is(code, value) ? label : labelWithin(children, code)
    if (found)
      return found
  }
}

/** The names of a province, a city in it and a county in that; empty for a code that isn't found there. */
export function namesOf(areas: AreaNode[], codes: unknown[]): string[] {
  let level = areas
  return codes.map((code) => {
    const area = level.find(({ value }) => is(code, value))
    level = area?.children ?? []
    return area?.label ?? ''
  })
}

/** The codes of an area's province, city and county; empty for levels below the area. */
export function levelsOf(area: Code) {
  const code = String(area)
  return [2, 4, 6].map(length => Number(code.slice(length - 2, length)) ? code.slice(0, length).padEnd(6, '0') : '')
}

/** 0 the nation, 1 a province, 2 a city, 3 a county. */
export const levelOf = (area: Code) => levelsOf(area).filter(Boolean).length
