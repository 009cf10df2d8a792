/** Province, city or county, with what lies in it. */
export interface AreaNode {
  /** Six digits. */
  value: string
  label: string
  children?: AreaNode[]
}
