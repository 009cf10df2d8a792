import type { Call, RouteGroup } from '../../api'
import type { LedgerRow } from '../ledgers/enterpriseLedgers'
import type { StoredManifest } from '../manifests/manifests'
import { today } from '../../../src/records/dates'
import { add, subtract } from '../../../src/records/quantities'
import { barrels, visibleRows } from '../../rows'
import { enterpriseRegister } from '../accounts/enterpriseRegister'
import { operatorsInbounds, operatorsOutbounds, produced, producersInbounds, producersOutbounds } from '../ledgers/enterpriseLedgers'
import { treatments } from '../ledgers/received'
import { manifests } from '../manifests/manifests'
import { plansToAudit } from '../plans/managementPlans'
import { requestCounters } from '../plans/reviews'
import { declarationCounters } from '../reports/declarations'
import { industryCounters } from '../reports/industryReports'
import { operatorCounters } from '../reports/operatorReports'
import { unitsToReview } from '../transport/transportReview'

type Quantity = string | number | undefined

/** The requested period; by default today. */
function daysOf({ body: { starttime, endtime } }: Call) {
  return starttime || endtime ? { startDate: starttime, endDate: endtime } : { startDate: today(), endDate: today() }
}

const ofPeriod = (call: Call, ledger: (call: Call) => LedgerRow[], filters = {}) => ledger({ ...call, body: { ...daysOf(call), ...filters } })

/** A sum as the servers send it: in a list, which is empty if there is nothing to sum, and from 10 000 tonnes on in "万吨". */
function sumOf<T extends { unit?: unknown }>(rows: T[], quantity: (row: T) => Quantity, field: string, unitField = 'unit') {
  const weighed = rows.filter(({ unit }) => String(unit) !== barrels)
  const sum = add(...weighed.map(quantity))
  const [value, unit] = sum >= 10000 ? [sum / 10000, '万吨'] : [sum, '吨']
  return weighed.length ? [{ [field]: String(value), [unitField]: unit }] : []
}

const isOwnWaste = ({ sysSource }: LedgerRow) => sysSource === '3'

function enterprises(kind: 'sfwfcsy' | 'sfwfjy') {
  return (call: Call) =>
    visibleRows(enterpriseRegister(call.db).map(row => ({ ...row, enterid: row.qybh })), call).filter(row => (row as Record<string, unknown>)[kind] === '1').length
}

/** What is left of the waste that operators received, and of their own. */
function stockAtOperators(call: Call) {
  const treated = new Map(treatments(call.db).map(({ receivedId, quantity }) => [receivedId, quantity]))
  return sumOf(operatorsInbounds({ ...call, body: {} }), row => isOwnWaste(row) ? String(row.surplus) : subtract(String(row.receivednum), treated.get(String(row.id))), 'surplusNum')
}

/** For each party's step, the manifest's fields with the enterprise, the time and the quantity. */
const steps = {
  cf: ['enterid', 'createDate', 'outnum'],
  jy: ['jenterid', 'jtime', 'receptionmass'],
  ys: ['yenterid', 'starttime', 'outnum'],
} as const

function manifestsOf(call: Call, step: keyof typeof steps) {
  const [party, time] = steps[step]
  const { startDate, endDate } = daysOf(call)
  const isOfPeriod = (manifest: StoredManifest) => {
    const day = manifest[time]?.slice(0, 10)
    return !!day && (!startDate || day >= startDate) && (!endDate || day <= endDate)
  }
  return visibleRows(manifests(call.db).filter(isOfPeriod).map(manifest => ({ enterid: manifest[party], manifest })), call)
}

function countOf(step: keyof typeof steps) {
  return (call: Call) => {
    const rows = manifestsOf(call, step)
    return [{ countEnt: new Set(rows.map(({ enterid }) => enterid)).size, countPaper: rows.length }]
  }
}

function quantityOf(step: keyof typeof steps, field: string) {
  return (call: Call) =>
    sumOf(manifestsOf(call, step).flatMap(({ manifest }) => manifest.wasteList), line => line[steps[step][2]] as Quantity, field)
}

export const regulatorHomeRoutes: RouteGroup = (business) => {
  business.get('/home/homeData/:userId', call => ({
    ...requestCounters(call),
    ...declarationCounters(call),
    ...industryCounters(call),
    ...operatorCounters(call),
    managePlanApprovalCount: plansToAudit(call).length,
    count: unitsToReview(call).size,
  }))

  business.post('/tEntEnterprise/getDangerousEntNum', enterprises('sfwfcsy'))
  business.post('/accountInbound/getAccontInSurNum', call => sumOf(producersInbounds({ ...call, body: {} }), row => String(row.surplus), 'surplusNum'))
  business.post('/accountInbound/getAccontInNum', call => sumOf(ofPeriod(call, producersInbounds), row => String(row.inboundnum), 'inboundNum'))
  business.post('/basProduceInbound/getProduceClearNum', call => sumOf(ofPeriod(call, produced, { cleanDirectory: '1' }), row => String(row.inboundnum), 'inboundnum'))
  business.post('/accountOutbound/getAccontOutVolNum', call => sumOf(ofPeriod(call, producersOutbounds), row => String(row.outboundnum), 'outboundnum'))
  business.post('/tranManifest/getAccontTranoutNum', call => sumOf(ofPeriod(call, producersOutbounds, { derectory: '1' }), row => String(row.outboundnum), 'outNum'))

  business.post('/tEntEnterprise/getDangerousEntJyNum', enterprises('sfwfjy'))
  business.post('/tBussInoutaccount/getBussInSurNum', stockAtOperators)
  business.post('/tBussInoutaccount/getBussInNum', call => sumOf(ofPeriod(call, operatorsInbounds).filter(row => !isOwnWaste(row)), row => String(row.receivednum), 'inboundNum'))
  business.post('/tBussInoutaccount/getBussInSecNum', call => sumOf(ofPeriod(call, operatorsInbounds).filter(isOwnWaste), row => String(row.receivednum), 'inboundNum'))
  business.post('/bussUseDisposalAccount/getBussDisposalNum', call => sumOf(ofPeriod(call, operatorsOutbounds, { formtype: '1' }), row => String(row.outboundnum), 'outboundnum', 'jldw'))
  business.post('/bussUseDisposalAccount/getBussTranDisposalNum', call => sumOf(ofPeriod(call, operatorsOutbounds), row => String(row.outboundnum), 'outboundnum', 'jldw'))

  for (const [step, done, field] of [['cf', 'cfout', 'outNum'], ['jy', 'jyok', 'receptionmass'], ['ys', 'ysout', 'outNum']] as const) {
    business.post(`/tranManifest/getManifest${step}Num`, countOf(step))
    business.post(`/tranManifest/getManifest${done}Num`, quantityOf(step, field))
  }
}
