import type { Permit } from '../../../src/records/permit'
import type { Call, RouteGroup } from '../../api'
import type { Database } from '../../db'
import type { ApprovedMethod } from '../plans/permits'
import type { NationalEnterprise } from './nationalEnterprises'
import { changeYearValue } from '../../../src/records/dates'
import { add } from '../../../src/records/quantities'
import { refuse } from '../../api'
import { fullNameOf } from '../../areas'
import { wasteTypes } from '../../codeTables'
import { originOf } from '../../industries'
import { matches } from '../../rows'
import { permitWastes } from '../accounts/unitSearch'
import { approvedMethods, permits } from '../plans/permits'
import { enterpriseNamed, matchingEnterprises } from './nationalEnterprises'

const passed = '2'

/** Generated enterprises copy the permits of their model, with their own numbers. */
export const permitNumber = ({ qybh, model, dwszqx }: NationalEnterprise, licenseNo = '') => qybh === model ? licenseNo : `${dwszqx}${licenseNo.slice(-2)}${qybh.slice(1)}`

function scope(db: Database, { id, licenseNo }: Permit) {
  const methods = approvedMethods(db).filter(({ cerbaseid }) => cerbaseid === id)
  return {
    hzjygm: `${sumOf(methods)}吨/年`,
    fwlb: [...new Set(permitWastes(licenseNo).map(({ wasteType }) => wasteType))].sort().join(','),
    czfs: [...new Set(methods.map(({ method }) => method))].join(','),
  }
}

function permitRow(enterprise: NationalEnterprise, permit: Permit, allowed: ReturnType<typeof scope>) {
  const { dwmc, fddbr, lxr, lxrsj, dwszsf, dwszqx, dwdz, jd, wd } = enterprise
  return {
    xkzbh: permitNumber(enterprise, permit.licenseNo),
    xtbh: permit.id,
    qybh: enterprise.qybh,
    dwmc,
    fddbr,
    lxrxm: lxr,
    lxrdh: lxrsj,
    fzjg: `${fullNameOf(dwszsf)}生态环境厅`,
    ccfzrq: changeYearValue(permit.firstAwardDate),
    fzrq: changeYearValue(permit.licenseAwardDate),
    yxqksqr: changeYearValue(permit.validBeginDate),
    yxqjsrq: changeYearValue(permit.validEndDate),
    jydwlb: permit.bussUnitType,
    ...allowed,
    qybz: permit.isEnable,
    ssdz: fullNameOf(dwszqx),
    zs: dwdz,
    ssjd: jd,
    sswd: wd,
  }
}

export function permitsOf(db: Database, enterprises: NationalEnterprise[]) {
  const passedPermits = permits(db).filter(({ licenseStatus }) => licenseStatus === passed).map(permit => ({ permit, allowed: scope(db, permit) }))
  return enterprises.flatMap(enterprise => passedPermits
    .filter(({ permit }) => permit.enterId === enterprise.model)
    .map(({ permit, allowed }) => permitRow(enterprise, permit, allowed)))
}

function list(call: Call) {
  const { unitName, szs, szshi, szqx, licenseNo, sfqy } = call.body
  return permitsOf(call.db, matchingEnterprises(call, unitName, szs, szshi, szqx))
    .filter(row => matches(row, { xkzbh: licenseNo, qybz: sfqy }, 'xkzbh', 'qybz'))
}

const requestedPermit = ({ db, body }: Call) => permits(db).find(({ id }) => [body.xtbh, body.id].includes(id)) ?? refuse('没有找到该许可证')

function sumOf(methods: ApprovedMethod[], criteria: Partial<ApprovedMethod> = {}) {
  return String(add(...methods.filter(row => matches(row, criteria, 'type', 'dangerormedical')).map(({ num }) => num)))
}

function scales(call: Call) {
  const { id } = requestedPermit(call)
  const methods = approvedMethods(call.db).filter(({ cerbaseid }) => cerbaseid === id)
  return {
    hzly: sumOf(methods, { type: '2' }),
    hzcz: sumOf(methods, { type: '1' }),
    sjsl: sumOf(methods, { type: '3' }),
    hzwxcz: sumOf(methods, { type: '1', dangerormedical: '1' }),
    hzylcz: sumOf(methods, { dangerormedical: '2' }),
  }
}

/** What a permit allows by each method. */
export function methodsOf(db: Database, permit: string) {
  return approvedMethods(db).filter(({ cerbaseid }) => cerbaseid === permit).map(({ method, num }) => ({ czfs: method, hzl: num, jldw: '吨/年' }))
}

/** The permits of all provinces, and what they allow. */
export const nationalPermitRoutes: RouteGroup = (business) => {
  business.list('/nationalDepartment/getCerbaseList', list)
  business.list('/nationalDepartment/getNationalEnterCerbase', call => permitsOf(call.db, [enterpriseNamed(call, call.body.qybh)]))
  business.post('/nationalDepartment/getCerbaseWaste', call => permitWastes(requestedPermit(call).licenseNo).map(({ wasteType, wasteCode, dangerousChar }) =>
    ({ fwlb: `${wasteType}${wasteTypes[wasteType]}`, hyly: originOf(wasteCode), fwdm: wasteCode, wxtx: dangerousChar })))
  business.post('/nationalDepartment/getCerbaseDisposal', call => methodsOf(call.db, requestedPermit(call).id))
  business.post('/nationalDepartment/queryNumber', scales)
}
