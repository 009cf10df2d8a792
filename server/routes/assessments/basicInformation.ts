import type { EnterpriseKind } from '../../../src/records/businessEstimate/checklist'
import type { UploadedFile } from '../../../src/records/files'
import type { Database } from '../../db'
import { dateTimePattern } from '../../../src/records/dates'
import { fullNameOf } from '../../areas'
import { table } from '../../db'
import { positionOf } from '../../geography'
import { enterpriseRegister } from '../accounts/enterpriseRegister'
import { sampleImage } from '../accounts/uploads'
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
const unfiled = ['E1005', 'E1006', 'E2003']

function kindOf(db: Database, enterId: string): EnterpriseKind {
  const { sfwfjy, gllb } = enterpriseRegister(db).find(({ qybh }) => qybh === enterId)!
  const has = (method: string) => selfDisposalFacilities(db).some(({ enterid, facilityType }) => enterid === enterId && facilityType.startsWith(method)) ? '1' : '0'
  return { qylx: sfwfjy === '1' ? '2' : gllb === '0' ? '1' : '3', utilizeHave: has('R'), disposalHave: has('D') }
}

const gate = `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 320 240"><rect width="320" height="240" fill="#cfdde4"/><path d="M0 60h320v110H0z" fill="#b8a58f"/><path d="M90 80h140v90H90z" fill="#5d6f68"/><path d="M160 80v90M90 125h140" stroke="#cfdde4" stroke-width="4"/><path d="M0 170h320v70H0z" fill="#8b9994"/></svg>`

export const basicInformation = table((db): BasicInformation[] => enterpriseRegister(db).flatMap(({ qybh: enterId }) =>
  [0, 1].filter(yearsAgo => yearsAgo || !unfiled.includes(enterId)).map((yearsAgo) => {
    const year = db.seededAt.subtract(yearsAgo, 'year')
    const [enterLgn, enterLat] = positionOf(db, enterId)
    return { pkId: `JC${enterId}${year.year()}`, enterId, years: String(year.year()), createDate: year.startOf('year').hour(9).format(dateTimePattern), ...kindOf(db, enterId), enterLat, enterLgn, fileList: [sampleImage(db, 'gate', '单位门口.svg', gate)] }
  })))

/** The basic information, complemented with the enterprise's data from the register. */
export function informationOf(db: Database, enterId: unknown, years: unknown) {
  const information = basicInformation(db).find(row => row.enterId === enterId && row.years === String(years))
  const enterprise = information && enterpriseRegister(db).find(({ qybh }) => qybh === enterId)
  if (!enterprise)
    return
  const { dwmc, dwszqx, dwdz, zzjgdm, hyfl4 } = enterprise
  return { ...information, enterName: dwmc, dwmc, homeAddress: dwszqx, dwszqx, adress: fullNameOf(dwszqx), dwdz, zzjgdm, hylb: hyfl4 }
}
