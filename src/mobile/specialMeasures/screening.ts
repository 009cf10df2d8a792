import type { ScreeningRow } from '../../records/campaign/record'
import { canRecheck } from '../../records/campaign/rounds'
import { is } from '../../records/codes'

export const notScreened = '5'
export const beingScreened = '6'
export const screened = '7'

/** The statuses for each option of the filter. */
const statuses: Record<string, string[]> = { 1: [notScreened], 2: [beingScreened], 3: [screened] }

export const statusesOf = (zt: string) => statuses[zt] ?? [notScreened, beingScreened, screened]

export function statusText({ status, createUser }: ScreeningRow) {
  const labels: Record<string, string> = { [beingScreened]: '排查中', [screened]: '已排查' }
  return labels[status] ? `${createUser ?? ''}${labels[status]}` : '未排查'
}

export function recheckStatus({ status, zcId, wcId }: ScreeningRow) {
  if (!is(status, screened))
    return
  return zcId > 0 ? '复核中' : wcId > 0 ? '已复核' : undefined
}

export type Action = '复核' | '填报' | '查看' | '编辑'

/** What the user can do with an enterprise, the main action last. */
export function actionsOf(row: ScreeningRow, { id, homeAddress }: { id: string, homeAddress: string }): Action[] {
  const actions: [Action, boolean][] = [
    ['填报', is(row.status, notScreened)],
    ['查看', !is(row.status, notScreened)],
    ['编辑', is(row.status, beingScreened) && is(row.createId, id)],
    ['复核', is(row.status, screened) && canRecheck(homeAddress, row.createLevel)],
  ]
  return actions.filter(([, isOffered]) => isOffered).map(([action]) => action)
}
