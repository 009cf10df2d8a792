import type { EnterpriseKind } from '../../src/mobile/specification/checklist/checklist'
import type { World } from '../world'
import { timeForm } from '../../src/records/dates'
import { enterpriseOf } from '../people'
import { table } from '../world'
import { selfDisposalFacilities } from './facilities'
import { register } from './register'

/** What an enterprise under assessment is in a year. */
export interface BasicInformation extends EnterpriseKind {
  pkId: string
  enterId: string
  years: string
  createDate: string
}

/** These have not told it for this year. */
const untold = ['E1005', 'E1006', 'E2003']

function kindOf(world: World, enterId: string): EnterpriseKind {
  const { sfwfjy, gllb } = register(world).find(({ qybh }) => qybh === enterId)!
  const has = (method: string) => selfDisposalFacilities(world).some(({ enterid, facilityType }) => enterid === enterId && facilityType.startsWith(method)) ? '1' : '0'
  return { qylx: sfwfjy === '1' ? '2' : gllb === '0' ? '1' : '3', utilizeHave: has('R'), disposalHave: has('D') }
}

export const basicInformation = table((world): BasicInformation[] => register(world).flatMap(({ qybh: enterId }) =>
  [0, 1].filter(ago => ago || !untold.includes(enterId)).map((ago) => {
    const year = world.seeded.subtract(ago, 'year')
    return { pkId: `JC${enterId}${year.year()}`, enterId, years: String(year.year()), createDate: year.startOf('year').hour(9).format(timeForm), ...kindOf(world, enterId) }
  })))

/** As every reader gets it. */
export function informationOf(world: World, enterId: unknown, years: unknown) {
  const known = basicInformation(world).find(row => row.enterId === enterId && row.years === String(years))
  const enterprise = known && enterpriseOf(world, known.enterId)
  return enterprise && { ...known, enterName: enterprise.name, dwmc: enterprise.name, homeAddress: enterprise.area }
}
