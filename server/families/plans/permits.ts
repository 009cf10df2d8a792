import type { Call, Family } from '../../api'
import type { World } from '../../world'
import { levelsOf } from '../../../src/records/areas'
import { enterpriseOf } from '../../people'
import { holds } from '../../rows'
import { table } from '../../world'
import { register } from '../accounts/enterpriseRegister'

/** What an operator may receive, and how much of it by which method. */
export interface Permit {
  id: string
  enterId: string
  licenseNo: string
  unitName: string
  orgCode: string
  legalRepresentative: string
  provinceCode: string
  cityCode: string
  countyCode: string
  residence: string
  linkMan: string
  linkManTel: string
  licenseType: string
  /** The kind of operator, a code of `jydwlb`. */
  bussUnitType: string
  licenseAward: string
  firstAwardDate: string
  licenseAwardDate: string
  validBeginDate: string
  validEndDate: string
  facilitiesProvinceCode: string
  facilitiesCityCode: string
  facilitiesAreaCode: string
  facilitiesAddress: string
  longitude: string
  latitude: string
  version: string
  /** "1": in force. */
  isEnable: '0' | '1'
  /** "0" draft, "1" waits for the city, "4" for the province, "2" passed, "3" refused. */
  licenseStatus: string
  /** "1": waste needs a test report before it can be received. */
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
  const { zzjgdm, jd, wd } = register(world).find(({ qybh }) => qybh === enterId)!
  const [provinceCode, cityCode, countyCode] = levelsOf(area)
  return {
    id: `L${licenseNo}`,
    enterId,
    licenseNo,
    unitName: name,
    orgCode: zzjgdm,
    legalRepresentative: contact,
    provinceCode,
    cityCode,
    countyCode,
    residence: address,
    linkMan: contact,
    linkManTel: phone,
    licenseType: '7',
    bussUnitType: '1',
    licenseAward: area.startsWith('66') ? '青岚省生态环境厅' : '云泽省生态环境厅',
    firstAwardDate: '2016-07-01 00:00:00',
    licenseAwardDate: `${years[0]}-06-20 00:00:00`,
    validBeginDate: `${years[0]}-07-01 00:00:00`,
    validEndDate: `${years[1]}-06-30 00:00:00`,
    facilitiesProvinceCode: provinceCode,
    facilitiesCityCode: cityCode,
    facilitiesAreaCode: countyCode,
    facilitiesAddress: address,
    longitude: jd,
    latitude: wd,
    version: '1',
    isEnable: '1',
    licenseStatus: '2',
    cerbasetype: '1',
    ...more,
  }
}

/** An application for more kinds of waste or a larger quantity. It isn't in force until the province has passed it. */
function application(world: World, enterId: string, licenseNo: string, licenseStatus: string): Permit {
  const year = world.seeded.year()
  return permit(world, enterId, licenseNo, [year, year + 5], { licenseStatus, isEnable: '0', firstAwardDate: '', licenseAwardDate: '' })
}

export const permits = table(world => [
  permit(world, 'E2001', '6602010012', [2022, 2032], { version: '3', bussUnitType: '3' }),
  permit(world, 'E2001', '6602010007', [2016, 2022], { isEnable: '0' }),
  permit(world, 'E2002', '9901010035', [2021, 2031], { cerbasetype: '2' }),
  permit(world, 'E2003', '6602020006', [2022, 2027], { cerbasetype: '2', validEndDate: world.seeded.add(75, 'day').format('YYYY-MM-DD 00:00:00') }),
  permit(world, 'E2004', '9902010021', [2020, 2030]),
  permit(world, 'E5005', '6601020018', [2024, 2029]),
  application(world, 'E2001', '6602010031', '1'),
  application(world, 'E2003', '6602020011', '1'),
  application(world, 'E5005', '6601020023', '4'),
  application(world, 'E2001', '6602010029', '3'),
  application(world, 'E5005', '6601020024', '0'),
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
  ...methods('6602010031', 'E2001', [['2', 'R2', '12000'], ['1', 'D10', '20000']]),
  ...methods('6602020011', 'E2003', [['2', 'R5', '15000'], ['3', 'S', '2000']]),
  ...methods('6601020023', 'E5005', [['2', 'R4', '20000']]),
  ...methods('6602010029', 'E2001', [['1', 'D1', '40000']]),
  ...methods('6601020024', 'E5005', [['3', 'S', '12000']]),
  ...methods('9902010021', 'E2004', [['1', 'D10', '45000'], ['1', 'D1', '60000']]),
])

/** The permit under which an operator receives waste now. */
export function permitOf(world: World, enterId: string) {
  return permits(world).find(row => row.enterId === enterId && row.isEnable === '1')
}

export const isOperator = (world: World, enterId: string) => !!permitOf(world, enterId)

/** Without the id of a permit, only the methods of permits in force. */
function methodsFor({ world, body }: Call) {
  const isInForce = ({ cerbaseid }: ApprovedMethod) => permits(world).some(({ id, isEnable }) => id === cerbaseid && isEnable === '1')
  return approvedMethods(world).filter(row => holds(row, body, 'cerbaseid', 'enterId') && (!!body.cerbaseid || isInForce(row)))
}

export const permitFamily: Family = (business) => {
  business.list('/tCerCerbase/selfCerbase', ({ world, account }) => permits(world).filter(({ enterId }) => enterId === account.enterprise))
  business.post('/tCerCerbase/list', ({ world, body }) => permits(world).filter(row => holds(row, body, 'licenseNo', 'enterId', 'isEnable')))
  business.post('/tBasCerbaseUtilizeDisposal/list', methodsFor)
}
