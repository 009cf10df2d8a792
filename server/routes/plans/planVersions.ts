import type { Call, RouteGroup } from '../../api'
import type { Database } from '../../db'
import type { StoredPlan } from './managementPlans'
import type { TransferPlan } from './plans'
import { refuse } from '../../api'
import { enterpriseRegister } from '../accounts/enterpriseRegister'
import { productionFacilities } from '../ledgers/facilities'
import { carriersOf } from '../transport/carriers'
import { visiblePlan } from './managementPlans'
import { permitOf } from './permits'
import { productionLines } from './plannedProduction'
import { ownFacilities, ownFacilityDetail, plannedWastes, summaryOf, wasteDetail, wasteLines } from './plannedWastes'
import { plans } from './plans'

/** Calls the handler with the plan version that the request names. */
const ofPlan = (handler: (plan: StoredPlan, call: Call) => unknown) => (call: Call) => handler(visiblePlan(call, call.body.manageId), call)

/** The number of a transfer plan in another year: every year has the same ones, numbered "JH", then the year and a serial. */
const numberIn = ({ years }: StoredPlan, planNo: string) => `JH${years}${planNo.slice(6)}`

function transferPlansOf(db: Database, plan: StoredPlan): TransferPlan[] {
  return plans(db)
    .filter(({ enterId }) => enterId === plan.enterid)
    .map(row => ({
      ...row,
      planNo: numberIn(plan, row.planNo),
      planBeginTime: `${plan.years}-01-01 00:00:00`,
      planEndTime: `${plan.years}-12-31 23:59:59`,
      createDate: plan.updateDate,
    }))
}

function enterpriseDetails(plan: StoredPlan, { db }: Call) {
  const row = enterpriseRegister(db).find(({ qybh }) => qybh === plan.enterid)!
  const size = 3 - Number(row.qygm)
  return {
    unitName: row.dwmc,
    organizationCode: row.tyshxydm,
    provinceCode: row.dwszsf,
    cityCode: row.dwszcs,
    countyCode: row.dwszqx,
    registerProvince: row.zcsf,
    registerCity: row.zccs,
    registerCounty: row.zcqx,
    regAddress: row.zcdz,
    facilitiesAddress: row.dwdz,
    industryOne: row.hyfl1,
    industryTwo: row.hyfl2,
    industryThree: row.hyfl3,
    industryFour: row.hyfl4,
    longitude: row.jd,
    latitude: row.wd,
    manageType: plan.manageType,
    legalPerson: row.fddbr,
    legalPersonTel: row.lxrsj,
    leader: row.hjjsfzr,
    linkMan: row.lxr,
    linkManPhone: row.lxrsj,
    linkManTel: row.lxrdh,
    email: row.lxrdzyx,
    zipCode: row.yzbm,
    fax: '',
    webUrl: '',
    totalInvestment: String(3200 * size),
    yearTotal: String(5400 * size),
    area: String(8000 * size),
    staffNum: String(60 * size),
    eia: '1',
    eiaNo: row.hpwj,
    sdp: '1',
    sdpNo: row.pwwj,
    memberList: [{ management: '安全环保部', manageLeader: row.hjjsfzr, wasteManager: row.lxr, techLeader: row.fddbr, education: '本科' }],
    manageSystem: '1',
    responsibilitySystem: '1',
    operatingProcedures: '1',
    manageLedger: '1',
    trainingSystem: size > 1 ? '1' : '0',
    contingencyPlan: '1',
  }
}

function transferPlans(plan: StoredPlan, { db, body }: Call) {
  const types: Record<string, string> = { province: '1', transProvince: '2' }
  const type = types[body.queryFlag]
  return transferPlansOf(db, plan).filter(({ tranType }) => !type || tranType === type)
}

function transferPlan(plan: StoredPlan, { db, body }: Call) {
  const found = transferPlansOf(db, plan).find(({ planNo }) => planNo === body.planNo) ?? refuse('没有找到该转移计划')
  return {
    tranplan: { ...found, manageExpiryDate: permitOf(db, found.manageEnterId)?.validEndDate },
    wasteList: plannedWastes(db).filter(({ planNo }) => numberIn(plan, planNo) === found.planNo).map(row => ({ ...row, lastOutNum: row.outNum })),
    tranunitList: carriersOf(db, found),
  }
}

/** The content of a management plan's version, for the old and the new form of these plans. */
export const planVersionRoutes: RouteGroup = (business) => {
  for (const path of ['/tBasMagHistoryEnterprise/view', '/tBasMagHistoryEnterprise/viewNew'])
    business.post(path, ofPlan(enterpriseDetails))
  business.post('/tBasMagHistoryWaste/view', ofPlan((plan, call) => ({ wasteList: wasteLines(plan, call) })))
  business.post('/tBasMagHistoryWaste/viewInfo', ofPlan(wasteDetail))
  business.post('/tBasMagHistoryTranplan/viewList', ofPlan((plan, call) => ({ tranplanList: transferPlans(plan, call) })))
  business.post('/tBasMagHistoryTranplan/viewInfo', ofPlan(transferPlan))
  business.post('/tBasMagHistorySelfmeasures/viewList', ofPlan((plan, { db }) => ({
    selfmeasuresList: ownFacilities(db, plan).map(({ id, facilityName, facilityType }) => ({ pkIdOld: id, facilityName, facilityType, totalInvest: '180' })),
  })))
  business.post('/tBasMagHistorySelfmeasures/viewInfo', ofPlan(ownFacilityDetail))
  business.post('/tBasMagHistoryProduction/viewNew', ofPlan((plan, call) => ({ equipmentList: productionLines(plan, call) })))
  business.post('/tBasManageController/listRq', ofPlan((plan, { db, body }) => productionFacilities(db)
    .filter(({ enterid }) => enterid === plan.enterid && String(body.manageYear) === plan.years)
    .map(({ id, facilityName, facilityNo }) => ({ id, equipmentName: facilityName, facilityNo }))))
  business.get('/tManageEnterprise/getTManageSummaryInfoById/:id', call => summaryOf(visiblePlan(call, call.params.id), call))
}
