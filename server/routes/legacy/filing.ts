import type { Call, RouteGroup } from '../../api'
import type { StoredManifest } from '../manifests/manifests'
import type { PlanWaste } from '../plans/plans'
import { changeDateValue } from '../../../src/records/dates'
import { add } from '../../../src/records/quantities'
import { refuse } from '../../api'
import { barrels, matches, ownRows } from '../../rows'
import { ledger } from '../ledgers/ledger'
import { fillIn } from '../manifests/handOver'
import { carrierBlock, planBlock } from '../manifests/manifestBlocks'
import { manifestNamed } from '../manifests/manifests'
import { reportAll } from '../manifests/reporting'
import { plans, planWastes } from '../plans/plans'
import { canUsePlan, remainingQuantity } from '../plans/planUse'
import { planOf, planWasteNamed } from '../plans/requests'
import { carrierRow } from '../transport/carrierRow'
import { usualCarrier } from '../transport/carriers'
import { pageFor, successReply } from './replies'

/** Why a waste is handed over: "1" utilisation, "2" disposal, "0" storage. */
const reasonOf = ({ disposalMethod }: PlanWaste) => ({ R: '1', D: '2' })[disposalMethod[0]] ?? '0'

const plansOf = (call: Call) => plans(call.db).filter(plan => plan.tranType === '1' && plan.planType !== '2' && canUsePlan(call, plan))

/** The legacy forms count in tonnes only. */
function wastesOf(call: Call, planNo: unknown) {
  return planWastes(call.db)
    .filter(waste => waste.unit !== barrels && waste.planNo === planNo && plansOf(call).some(plan => plan.planNo === planNo))
}

function planRows(call: Call) {
  return plansOf(call)
    .map(plan => ({
      id: plan.planNo,
      zyjhbh: plan.planNo,
      jydw: plan.manageUnitName,
      ksrq: plan.planBeginTime,
      jsrq: plan.planEndTime,
      plantype: plan.planType,
      surplus: add(...wastesOf(call, plan.planNo).map(waste => remainingQuantity(call.db, waste))),
    }))
    .filter(row => matches(row, call.body, 'jydw'))
}

function wasteRow(call: Call, waste: PlanWaste) {
  return {
    id: waste.id,
    planwasteid: waste.id,
    zyjhbh: waste.planNo,
    fwmc: waste.wasteName,
    fwdm: waste.wasteCode,
    surplus: remainingQuantity(call.db, waste),
    reason: reasonOf(waste),
    disposal: waste.disposalMethod,
    physical: waste.physical,
    dangerouschar: waste.dangerousChar,
    gatherwastetype: waste.wasteName,
  }
}

function wasteRows(call: Call) {
  return wastesOf(call, call.body.planno)
    .map(waste => wasteRow(call, waste))
    .filter(({ fwmc }) => fwmc.includes(String(call.body.wastename ?? '').trim()))
}

/** One row for each transport unit that may carry the waste. */
function carrierOptions(call: Call) {
  const waste = planWasteNamed(call.db, call.body.id) ?? refuse('转移计划中没有该废物')
  const { manageUnitName, planType } = planOf(call.db, waste)
  return [carrierRow(call.db, usualCarrier)].map(({ tranEnterId, tranUnitName }) => ({
    ...wasteRow(call, waste),
    plantype: planType,
    jydw: manageUnitName,
    cfqyid: call.account.enterprise,
    enterid: tranEnterId,
    ysdwmc: tranUnitName,
  }))
}

/** The entries of one waste that are still in store. */
function stockOf(call: Call, wastename: unknown, wastecode: unknown) {
  return ownRows(ledger, call)
    .filter(entry => entry.wastename === wastename && entry.wastecode === wastecode && entry.unit !== barrels && entry.status !== '3')
}

function entryRows(call: Call) {
  return stockOf(call, call.body.wastename, call.body.wastecode)
    .map(({ id, batchnumber, intime, inboundnum, surplus, storageType }) => ({ id, pk_id: id, batchnumber, intime, inboundnum, surplus, storageType }))
}

/** The form of a collection point has fewer fields, and another name for the transport unit's id. */
function normalizePointForm({ enterid, zyrq, batteriesBrand, gatherwastetype, ...body }: Call['body']) {
  const day = changeDateValue(zyrq + 8 * 60 * 60 * 1000)
  return { ...body, yenterid: enterid, isgreen: '0', manifest: { dataSource: '2', ptime: day }, line: { batteriesBrand, gatherwastetype } }
}

/** Files a manifest. What the legacy form doesn't ask for is taken from the plan. */
export function submit(call: Call) {
  const { db } = call
  const body: Call['body'] = call.body.centerid ? normalizePointForm(call.body) : call.body
  const waste = planWasteNamed(db, body.planwasteid) ?? refuse('转移计划中没有该废物')
  const picks: { id: string, num: string }[] = JSON.parse(body.outliststring || '[]')
  const manifest: Partial<StoredManifest> = {
    ...planBlock(planOf(db, waste)),
    ...carrierBlock(db, body.yenterid),
    systemSource: 'APP',
    dataSource: '0',
    isGreen: body.isgreen,
    isConduit: body.isgreen,
    ...body.manifest,
    wasteList: [{
      pkId: '',
      zyjhbh: waste.planNo,
      planwasteid: waste.id,
      wastename: waste.wasteName,
      wastecode: waste.wasteCode,
      wastetype: waste.wasteType,
      waste: waste.waste,
      disposal: waste.disposalMethod,
      unit: waste.unit,
      physical: body.physical,
      dangerouschar: body.dangerouschar,
      containertype: body.containertype,
      packagenumber: body.packagenumber,
      outnum: body.ygycl,
      ...body.line,
      wasteChildren: picks.map(({ id, num }) => ({ accountId: id, outNumber: num })),
    }],
  }
  const { id } = fillIn({ ...call, body: manifest })
  reportAll(manifestNamed(db, id))
  return successReply
}

export const legacyFiling: RouteGroup = (_business, _mobile, legacy) => {
  for (const role of ['', 'Gather']) {
    legacy.post(`/transport/get${role}TranPlanInfo`, call => pageFor(call, planRows(call)))
    legacy.post(`/transport/get${role}TranPlanCount`, call => plansOf(call).length)
  }
  legacy.post('/transport/getPlanWasteEntity', call => pageFor(call, wasteRows(call)))
  legacy.post('/transport/getTranPlanWasteCount', call => wastesOf(call, call.body.planno).length)
  legacy.post('/transport/getPlanWasteEntityInformation', carrierOptions)
  legacy.post('/transport/getThisWasteList', call => ({ aaData: entryRows(call) }))
  legacy.post('/transport/submission', submit)
}
