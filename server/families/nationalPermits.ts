import type { Call, Family } from '../api'
import type { World } from '../world'
import type { NationalEnterprise } from './nationalEnterprises'
import type { ApprovedMethod, Permit } from './permits'
import { changeYearValue } from '../../src/records/dates'
import { add } from '../../src/records/quantities'
import { refuse } from '../api'
import { fullNameOf } from '../areas'
import { codeTables, wasteTypes } from '../codeTables'
import { originOf } from '../industries'
import { holds } from '../rows'
import { enterpriseNamed, enterprisesAsked } from './nationalEnterprises'
import { approvedMethods, permits } from './permits'
import { permitWastes } from './unitSearch'

const passed = '2'

const shortName = (method: string) => (codeTables.czlyfs[method] ?? method).split(/[（，]/)[0]

/** Others have permits like that of the known enterprise that they are like, under numbers of their own. */
const numberFor = ({ qybh, model }: NationalEnterprise, licenseNo: string) => qybh === model ? licenseNo : `${licenseNo}${qybh}`

function permitRow(world: World, enterprise: NationalEnterprise, permit: Permit) {
  const { dwmc, fddbr, lxr, lxrsj, dwszsf, dwszqx, dwdz, jd, wd } = enterprise
  const methods = approvedMethods(world).filter(({ cerbaseid }) => cerbaseid === permit.id)
  return {
    xkzbh: numberFor(enterprise, permit.licenseNo),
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
    hzjygm: `${sumOf(methods)}吨/年`,
    fwlb: [...new Set(permitWastes(permit.licenseNo).map(({ wasteType }) => wasteType))].join(','),
    czfs: [...new Set(methods.map(({ method }) => method))].join(','),
    qybz: permit.isEnable,
    ssdz: fullNameOf(dwszqx),
    zs: dwdz,
    ssjd: jd,
    sswd: wd,
  }
}

/** The permits of the enterprises, those in force first. */
export function permitsOf(world: World, enterprises: NationalEnterprise[]) {
  const known = permits(world).filter(({ licenseStatus }) => licenseStatus === passed)
  const holders = new Set(known.map(({ enterId }) => enterId))
  return enterprises
    .filter(({ model }) => holders.has(model))
    .flatMap(enterprise => known.filter(({ enterId }) => enterId === enterprise.model).map(permit => permitRow(world, enterprise, permit)))
}

function list(call: Call) {
  const { unitName, szs, szshi, szqx, licenseNo, sfqy } = call.body
  return permitsOf(call.world, enterprisesAsked(call, unitName, szs, szshi, szqx))
    .filter(row => holds(row, { xkzbh: licenseNo, qybz: sfqy }, 'xkzbh', 'qybz'))
}

const permitAsked = ({ world, body }: Call) => permits(world).find(({ id }) => [body.xtbh, body.id].includes(id)) ?? refuse('没有找到该许可证')

function methodsAsked(call: Call) {
  const { id } = permitAsked(call)
  return approvedMethods(call.world).filter(({ cerbaseid }) => cerbaseid === id)
}

function sumOf(methods: ApprovedMethod[], is: Partial<ApprovedMethod> = {}) {
  return String(add(...methods.filter(row => holds(row, is, 'type', 'dangerormedical')).map(({ num }) => num)))
}

function scales(call: Call) {
  const methods = methodsAsked(call)
  return {
    hzly: sumOf(methods, { type: '2' }),
    hzcz: sumOf(methods, { type: '1' }),
    sjsl: sumOf(methods, { type: '3' }),
    hzwxcz: sumOf(methods, { type: '1', dangerormedical: '1' }),
    hzylcz: sumOf(methods, { dangerormedical: '2' }),
  }
}

/** The permits of all provinces, and what they allow. */
export const nationalPermits: Family = (business) => {
  business.list('/nationalDepartment/getCerbaseList', list)
  business.list('/nationalDepartment/getNationalEnterCerbase', call => permitsOf(call.world, [enterpriseNamed(call, call.body.qybh)]))
  business.post('/nationalDepartment/getCerbaseWaste', call => permitWastes(permitAsked(call).licenseNo).map(({ wasteType, wasteCode, dangerousChar }) =>
    ({ fwlb: `${wasteType}${wasteTypes[wasteType]}`, hyly: originOf(wasteCode), fwdm: wasteCode, wxtx: dangerousChar })))
  business.post('/nationalDepartment/getCerbaseDisposal', call => methodsAsked(call).map(({ method, num }) => ({ czfs: shortName(method), hzl: num, jldw: '吨/年' })))
  business.post('/nationalDepartment/queryNumber', scales)
}
