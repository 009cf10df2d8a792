import type { Family } from '../api'
import type { World } from '../world'
import { enterpriseOf } from '../people'
import { holds } from '../rows'
import { table } from '../world'

/** What an operator may receive, and how much of it by which method. */
export interface Permit {
  id: string
  enterId: string
  licenseNo: string
  unitName: string
  legalRepresentative: string
  provinceCode: string
  cityCode: string
  countyCode: string
  residence: string
  linkMan: string
  linkManTel: string
  licenseAward: string
  firstAwardDate: string
  licenseAwardDate: string
  validBeginDate: string
  validEndDate: string
  facilitiesAddress: string
  version: string
  /** "1": in force. */
  isEnable: '0' | '1'
  /** "1": what it receives needs a report of what is in it. */
  cerbasetype: '1' | '2'
}

export interface ApprovedMethod {
  cerbaseid: string
  enterId: string
  /** "1" disposal, "2" utilisation, "3" collection. */
  type: '1' | '2' | '3'
  /** "R4" reclaiming metals, "D10" incineration and so on. */
  method: string
  num: string
  /** "T" tonnes, "C" barrels a year. */
  measureunit: 'T' | 'C'
  /** "1" hazardous, "2" medical waste. */
  dangerormedical: '1' | '2'
}

function permit(world: World, enterId: string, licenseNo: string, years: [number, number], more: Partial<Permit> = {}): Permit {
  const { name, area, address, contact, phone } = enterpriseOf(world, enterId)!
  return {
    id: `L${licenseNo}`,
    enterId,
    licenseNo,
    unitName: name,
    legalRepresentative: contact,
    provinceCode: `${area.slice(0, 2)}0000`,
    cityCode: `${area.slice(0, 4)}00`,
    countyCode: area,
    residence: address,
    linkMan: contact,
    linkManTel: phone,
    licenseAward: area.startsWith('66') ? '青岚省生态环境厅' : '云泽省生态环境厅',
    firstAwardDate: '2016-07-01 00:00:00',
    licenseAwardDate: `${years[0]}-06-20 00:00:00`,
    validBeginDate: `${years[0]}-07-01 00:00:00`,
    validEndDate: `${years[1]}-06-30 00:00:00`,
    facilitiesAddress: address,
    version: '1',
    isEnable: '1',
    cerbasetype: '1',
    ...more,
  }
}

export const permits = table(world => [
  permit(world, 'E2001', '6602010012', [2022, 2032], { version: '3' }),
  permit(world, 'E2001', '6602010007', [2016, 2022], { isEnable: '0' }),
  permit(world, 'E2002', '9901010035', [2021, 2031], { cerbasetype: '2' }),
  permit(world, 'E2003', '6602020006', [2023, 2028], { cerbasetype: '2' }),
  permit(world, 'E2004', '9902010021', [2020, 2030]),
  permit(world, 'E5005', '6601020018', [2024, 2029]),
])

function methods(licenseNo: string, enterId: string, rows: [ApprovedMethod['type'], string, string, ApprovedMethod['dangerormedical']?][]): ApprovedMethod[] {
  return rows.map(([type, method, num, dangerormedical = '1']) =>
    ({ cerbaseid: `L${licenseNo}`, enterId, type, method, num, measureunit: 'T', dangerormedical }))
}

export const approvedMethods = table(() => [
  ...methods('6602010012', 'E2001', [
    ['1', 'D10', '30000'],
    ['1', 'D9', '12000'],
    ['1', 'D1', '8000'],
    ['2', 'R9', '15000'],
    ['3', 'S', '5000'],
    ['1', 'D16', '6000', '2'],
  ]),
  ...methods('9901010035', 'E2002', [
    ['2', 'R4', '60000'],
    ['2', 'R9', '10000'],
    ['3', 'S', '3000'],
  ]),
  ...methods('6602020006', 'E2003', [['2', 'R5', '20000']]),
  ...methods('6601020018', 'E5005', [['2', 'R4', '30000'], ['3', 'S', '8000']]),
  ...methods('9902010021', 'E2004', [['1', 'D10', '45000'], ['1', 'D1', '60000']]),
])

/** The permit under which an operator receives waste now. */
export function permitOf(world: World, enterId: string) {
  return permits(world).find(row => row.enterId === enterId && row.isEnable === '1')
}

export const isOperator = (world: World, enterId: string) => !!permitOf(world, enterId)

export const permitFamily: Family = (business) => {
  business.list('/tCerCerbase/selfCerbase', ({ world, account }) => permits(world).filter(({ enterId }) => enterId === account.enterprise))
  business.post('/tCerCerbase/list', ({ world, body }) => permits(world).filter(row => holds(row, body, 'licenseNo', 'enterId', 'isEnable')))
  business.post('/tBasCerbaseUtilizeDisposal/list', ({ world, body }) => approvedMethods(world).filter(row => holds(row, body, 'cerbaseid', 'enterId')))
}
