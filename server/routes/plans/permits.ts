import type { Permit } from '../../../src/records/permit'
import type { Call, RouteGroup } from '../../api'
import type { Database } from '../../db'
import { levelsOf } from '../../../src/records/areas'
import { table } from '../../db'
import { enterpriseOf } from '../../people'
import { matches } from '../../rows'
import { enterpriseRegister } from '../accounts/enterpriseRegister'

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

/** `years` are the first and the last year of the permit, relative to the current year. */
function permit(db: Database, enterId: string, licenseNo: string, years: [number, number], more: Partial<Permit> = {}): Permit {
  const [first, last] = years.map(distance => db.seededAt.year() + distance)
  const { name, area, address, contact, phone } = enterpriseOf(db, enterId)!
  const { zzjgdm, jd, wd } = enterpriseRegister(db).find(({ qybh }) => qybh === enterId)!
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
    firstAwardDate: `${db.seededAt.year() - 10}-07-01 00:00:00`,
    licenseAwardDate: `${first}-06-20 00:00:00`,
    validBeginDate: `${first}-07-01 00:00:00`,
    validEndDate: `${last}-06-30 00:00:00`,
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
function application(db: Database, enterId: string, licenseNo: string, licenseStatus: string): Permit {
  return permit(db, enterId, licenseNo, [0, 5], { licenseStatus, isEnable: '0', firstAwardDate: '', licenseAwardDate: '' })
}

export const permits = table(db => [
  permit(db, 'E2001', '6602010012', [-4, 6], { version: '3', bussUnitType: '3' }),
  permit(db, 'E2001', '6602010007', [-10, -4], { isEnable: '0' }),
  permit(db, 'E2002', '9901010035', [-5, 5], { cerbasetype: '2' }),
  permit(db, 'E2003', '6602020006', [-4, 1], { cerbasetype: '2', validEndDate: db.seededAt.add(75, 'day').format('YYYY-MM-DD 00:00:00') }),
  permit(db, 'E2004', '9902010021', [-6, 4]),
  permit(db, 'E5005', '6601020018', [-2, 3]),
  application(db, 'E2001', '6602010031', '1'),
  application(db, 'E2003', '6602020011', '1'),
  application(db, 'E5005', '6601020023', '4'),
  application(db, 'E2001', '6602010029', '3'),
  application(db, 'E5005', '6601020024', '0'),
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
export function permitOf(db: Database, enterId: string) {
  return permits(db).find(row => row.enterId === enterId && row.isEnable === '1')
}

export const isOperator = (db: Database, enterId: string) => !!permitOf(db, enterId)

/** Without the id of a permit, only the methods of permits in force. */
function methodsFor({ db, body }: Call) {
  const isInForce = ({ cerbaseid }: ApprovedMethod) => permits(db).some(({ id, isEnable }) => id === cerbaseid && isEnable === '1')
  return approvedMethods(db).filter(row => matches(row, body, 'cerbaseid', 'enterId') && (!!body.cerbaseid || isInForce(row)))
}

export const permitRoutes: RouteGroup = (business) => {
  business.list('/tCerCerbase/selfCerbase', ({ db, account }) => permits(db).filter(({ enterId }) => enterId === account.enterprise))
  business.post('/tCerCerbase/list', ({ db, body }) => permits(db).filter(row => matches(row, body, 'licenseNo', 'enterId', 'isEnable')))
  business.post('/tBasCerbaseUtilizeDisposal/list', methodsFor)
}
