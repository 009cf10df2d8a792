import type { EnterpriseKind } from '../../../src/records/businessEstimate/checklist'
import type { UploadedFile } from '../../../src/records/files'
import type { World } from '../../world'
import { timeForm } from '../../../src/records/dates'
import { fullNameOf } from '../../areas'
import { siteOf } from '../../geography'
import { table } from '../../world'
import { register } from '../accounts/enterpriseRegister'
import { drawnFile } from '../accounts/uploads'
import { selfDisposalFacilities } from '../ledgers/facilities'

/** What is filed about an enterprise every year, before it can be assessed. */
export interface BasicInformation extends EnterpriseKind {
  pkId: string
  enterId: string
  years: string
  createDate: string
  enterLat: string | number
  enterLgn: string | number
  /** Photos of its gate. */
  fileList: UploadedFile[]
}

/** For these enterprises, nothing has been filed this year. */
const untold = ['E1005', 'E1006', 'E2003']

function kindOf(world: World, enterId: string): EnterpriseKind {
  const { sfwfjy, gllb } = register(world).find(({ qybh }) => qybh === enterId)!
  const has = (method: string) => selfDisposalFacilities(world).some(({ enterid, facilityType }) => enterid === enterId && facilityType.startsWith(method)) ? '1' : '0'
  return { qylx: sfwfjy === '1' ? '2' : gllb === '0' ? '1' : '3', utilizeHave: has('R'), disposalHave: has('D') }
}

const gate = `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 320 240"><rect width="320" height="240" fill="#cfdde4"/><path d="M0 60h320v110H0z" fill="#b8a58f"/><path d="M90 80h140v90H90z" fill="#5d6f68"/><path d="M160 80v90M90 125h140" stroke="#cfdde4" stroke-width="4"/><path d="M0 170h320v70H0z" fill="#8b9994"/></svg>`

export const basicInformation = table((world): BasicInformation[] => register(world).flatMap(({ qybh: enterId }) =>
  [0, 1].filter(ago => ago || !untold.includes(enterId)).map((ago) => {
    const year = world.seeded.subtract(ago, 'year')
    const [enterLgn, enterLat] = siteOf(world, enterId)
    return { pkId: `JC${enterId}${year.year()}`, enterId, years: String(year.year()), createDate: year.startOf('year').hour(9).format(timeForm), ...kindOf(world, enterId), enterLat, enterLgn, fileList: [drawnFile(world, 'gate', '单位门口.svg', gate)] }
  })))

/** The basic information, complemented with the enterprise's data from the register. */
export function informationOf(world: World, enterId: unknown, years: unknown) {
  const known = basicInformation(world).find(row => row.enterId === enterId && row.years === String(years))
  const enterprise = known && register(world).find(({ qybh }) => qybh === enterId)
  if (!enterprise)
    return
  const { dwmc, dwszqx, dwdz, zzjgdm, hyfl4 } = enterprise
  return { ...known, enterName: dwmc, dwmc, homeAddress: dwszqx, dwszqx, adress: fullNameOf(dwszqx), dwdz, zzjgdm, hylb: hyfl4 }
}
