import type { Call, RouteGroup } from '../../api'
import type { StoredPlan } from '../plans/managementPlans'
import type { NationalEnterprise } from './nationalEnterprises'
import { refuse } from '../../api'
import { fullNameOf } from '../../areas'
import { codeTables } from '../../codeTables'
import { industryTables } from '../../industries'
import { canAccept, productionFacilities, selfDisposalFacilities } from '../ledgers/facilities'
import { weightOf } from '../ledgers/labels'
import { wasteCatalogue } from '../ledgers/wastes'
import { managementPlans } from '../plans/managementPlans'
import { plannedWastes, summaryOf } from '../plans/plannedWastes'
import { plans } from '../plans/plans'
import { enterpriseNamed, matchingEnterprises, visibleEnterprises } from './nationalEnterprises'

const filed = '2'

/** Generated enterprises copy the plans of their model, with their own numbers. */
const numberFor = ({ qybh, model }: NationalEnterprise, { id }: StoredPlan) => id.replace(model, qybh)

function plansOf(call: Call, enterprises: NationalEnterprise[], year?: unknown) {
  const filedPlans = managementPlans(call.db).filter(({ status, years }) => status === filed && (!year || years === String(year)))
  return enterprises.flatMap(enterprise => filedPlans.filter(({ enterid }) => enterid === enterprise.model).map(plan => ({
    years: plan.years,
    enterId: numberFor(enterprise, plan),
    unitName: enterprise.dwmc,
    provinceName: fullNameOf(enterprise.dwszsf),
    startDate: `${plan.years}-01-01`,
    endDate: `${plan.years}-12-31`,
    sjc: plan.updateDate,
  })))
}

/** A plan by its number, with the enterprise that has filed it. */
function planNamed(call: Call, number: unknown) {
  const enterprise = enterpriseNamed(call, /[EN]\d+/.exec(String(number))?.[0])
  const plan = managementPlans(call.db).find(plan => plan.enterid === enterprise.model && numberFor(enterprise, plan) === number)
  return { enterprise, plan: plan ?? refuse('没有找到该管理计划') }
}

function baseInfo(call: Call) {
  const { dwmc, zzjgdm, dwszqx, dwdz, hyfl3, hyfl4, jd, wd, gllb, fddbr, lxr, lxrsj } = planNamed(call, call.params.id).enterprise
  return {
    data: {
      unitName: dwmc,
      organizationCode: zzjgdm,
      areaName: fullNameOf(dwszqx),
      address: dwdz,
      saddress: dwdz,
      hyfl4: industryTables().hyfl4[hyfl3]?.[hyfl4],
      longitude: jd,
      latitude: wd,
      managetype: gllb,
      legalp: fddbr,
      legalptel: lxrsj,
      linkMan: lxr,
      linkManTel: lxrsj,
      environmentalflag: '1',
      environmentalno: `环审〔2019〕${zzjgdm.slice(-6, -2)}号`,
      pollutantlicenseflag: '1',
      pollutantlicenseno: `${zzjgdm}001V`,
    },
  }
}

function wastes(call: Call) {
  const { plan } = planNamed(call, call.body.gljhid)
  const planned = summaryOf(plan, call)
  return wasteCatalogue.filter(({ enterid }) => enterid === plan.enterid).map((waste, index) => {
    const source = productionFacilities(call.db).find(row => row.enterid === plan.enterid && canAccept(row, waste.wasteCode))
    return {
      ssbh: source?.facilityNo,
      ssmc: source?.facilityName,
      cshj: '生产及设备维护',
      hysc: waste.wasteName,
      fwmc: waste.wasteName,
      fwdm: waste.wasteCode,
      fwlb: waste.wasteType,
      xt: codeTables.physical[waste.physical],
      wxtx: waste.dangerousChar,
      yhwz: waste.hazardousName,
      bndcl: String(planned[index].productionNum),
    }
  })
}

function transfers(call: Call) {
  const { db } = call
  const { plan } = planNamed(call, call.body.gljhid)
  return plans(db).filter(({ enterId }) => enterId === plan.enterid).flatMap(({ planNo, tranType, manageUnitName, manageBusilicense }) =>
    plannedWastes(db).filter(row => row.planNo === planNo).map(row => ({
      zylx: codeTables.transType[tranType],
      fwmc: row.wasteName,
      wastename: row.wasteName,
      fwlb: row.wasteType,
      fwdm: row.wasteCode,
      yhcf: wasteCatalogue.find(({ enterid, wasteName }) => enterid === plan.enterid && wasteName === row.wasteName)?.hazardousName,
      xt: codeTables.physical[row.physical],
      wxtx: row.dangerousChar,
      jhzyl: weightOf(row.outNum, row),
      lyczfs: row.disposalMethod,
      jsdwlx: '危险废物经营单位',
      jsdwmc: manageUnitName,
      xkzbh: manageBusilicense,
    })))
}

/** The facilities in which enterprises of exactly this name treat their own waste. */
function facilities(call: Call) {
  const models = visibleEnterprises(call).filter(({ dwmc }) => dwmc === call.body.dwmc).map(({ model }) => model)
  return selfDisposalFacilities(call.db)
    .filter(({ enterid }) => models.includes(enterid))
    .map(({ facilityName, facilityNo, facilityAbility }) => ({ ssmc: facilityName, ssbm: facilityNo, scnl: facilityAbility }))
}

/** The management plans of all provinces. */
export const nationalPlanRoutes: RouteGroup = (business) => {
  business.list('/nationalDepartment/getManagePlanList', (call) => {
    const { unitName, provinceCode, cs, areaCode, years } = call.body
    return plansOf(call, matchingEnterprises(call, unitName, provinceCode, cs, areaCode), years)
  })
  business.list('/nationalDepartment/getNationalEnterManage', call => plansOf(call, [enterpriseNamed(call, call.body.qybh)]))
  business.get('/nationalDepartment/getManagerBaseInfo/:id', baseInfo)
  business.list('/nationalDepartment/getManageFacilityList', facilities)
  business.list('/nationalDepartment/getManageWasteList', wastes)
  business.list('/nationalDepartment/getManageTranList', transfers)
}
