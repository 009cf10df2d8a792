import type { Call, Family } from '../../api'
import type { Enterprise } from '../../people'
import type { TransferPlan } from '../plans/plans'
import { add } from '../../../src/records/quantities'
import { refuse } from '../../api'
import { fullNameOf } from '../../areas'
import { accounts, enterpriseOf, enterprises } from '../../people'
import { barrels, holds, inSight, tonnes } from '../../rows'
import { ledger } from '../ledgers/ledger'
import { wastes } from '../ledgers/wastes'
import { permitOf } from '../plans/permits'
import { plans, planWastes, wastesAcross } from '../plans/plans'
import { cars, drivers, escorts } from '../transport/transport'
import { pageFor } from './replies'

/** Refuses users who aren't from an authority. */
export const forAuthority = <T>(handler: (call: Call) => T) => (call: Call) => call.account.authority ? handler(call) : refuse('没有权限')

/** "3" operator, "2" transport unit, "1" producer. The first role that matches decides, as an operator may produce waste too. */
const flags = { jydw: '3', ysdw: '2', wxfwcsy: '1' }

function enterprisesFor(call: Call) {
  const rows = enterprises(call.world).flatMap((enterprise) => {
    const roles = accounts(call.world).filter(account => account.enterprise === enterprise.id).flatMap(({ roles }) => roles)
    const flag = Object.entries(flags).find(([role]) => roles.includes(role))?.[1]
    return flag ? [{ ...unitRow(enterprise), enterflag: flag }] : []
  })
  return inSight(rows, call)
}

const unitRow = ({ id, name, area, address, contact, phone }: Enterprise) => ({ enterid: id, unitname: name, szqy: fullNameOf(area), dwdz: address, lxr: contact, lxdh: phone })

function summary(call: Call) {
  const rows = enterprisesFor(call)
  const countOf = (flag: string) => rows.filter(({ enterflag }) => enterflag === flag).length
  return { aaData: [{ cfdw: countOf('1'), ysdw: countOf('2'), jydw: countOf('3') }] }
}

/** An enterprise's row with further data for its kind. */
function detail(more: (call: Call, enterid: string) => object) {
  return forAuthority((call) => {
    const row = enterprisesFor(call).find(({ enterid }) => enterid === call.body.enterid) ?? refuse('没有找到该企业')
    return { aaData: [{ ...row, ...more(call, row.enterid) }] }
  })
}

function producer({ world }: Call, enterid: string) {
  const [{ years }] = wastes(world)
  return {
    fwzl: wastes(world).filter(row => row.enterid === enterid && row.years === years).length,
    kcl: add(...ledger(world).filter(row => row.enterid === enterid && row.unit !== barrels).map(({ surplus }) => surplus)),
  }
}

function carrier({ world }: Call, enterid: string) {
  const countOf = (rows: { enterid: string }[]) => rows.filter(row => row.enterid === enterid).length
  return { cls: countOf(cars(world)), sjs: countOf(drivers(world)), yyrs: countOf(escorts(world)) }
}

function operator({ world }: Call, enterid: string) {
  const permit = permitOf(world, enterid)
  return { xkzbh: permit?.licenseNo, yxq: permit?.validEndDate }
}

/** The transfer plans of the enterprises in the authority's area. */
const filingsFor = (call: Call) => inSight(plans(call.world).map(plan => ({ ...plan, enterid: plan.enterId })), call)

const massOf = ({ world }: Call, { planNo }: TransferPlan) => add(...[...planWastes(world), ...wastesAcross(world)].filter(waste => waste.planNo === planNo && waste.unit === tonnes).map(({ outNum }) => outNum))

function filingRow(call: Call, plan: TransferPlan) {
  return {
    paperno: plan.planNo,
    cunitname: plan.unitName,
    junitname: plan.manageUnitName,
    ksrq: plan.planBeginTime,
    jsrq: plan.planEndTime,
    jhzyl: massOf(call, plan),
  }
}

function filedBy(call: Call) {
  const plan = filingsFor(call).find(({ planNo }) => planNo === call.body.paperno) ?? refuse('没有找到该转移备案')
  return { aaData: [{ ...unitRow(enterpriseOf(call.world, plan.enterId)!), ...filingRow(call, plan) }] }
}

export const olderEnterprises: Family = (_business, _mobile, older) => {
  older.post('/administration/getEnterpriseCount', forAuthority(call => enterprisesFor(call).length))
  older.post('/administration/checkEnterpriseCount', forAuthority(summary))
  older.post('/administration/getEnterpriseInfo', forAuthority(call => pageFor(call, enterprisesFor(call).filter(row => holds(row, call.body, 'enterflag', 'unitname')))))
  older.post('/administration/getCFEnterpriseInformation', detail(producer))
  older.post('/administration/getYSEnterpriseInformation', detail(carrier))
  older.post('/administration/getCZEnterpriseInformation', detail(operator))

  older.post('/administration/getTransferRecordCount', forAuthority(call => filingsFor(call).length))
  older.post('/administration/checkTransferRecordCount', forAuthority(call => ({ aaData: [{ jhzyl: add(...filingsFor(call).map(plan => massOf(call, plan))) }] })))
  older.post('/administration/getTransferRecordInfo', forAuthority(call => pageFor(call, filingsFor(call).map(plan => filingRow(call, plan)).filter(row => holds(row, call.body, 'cunitname')))))
  older.post('/administration/getBaEnterpriseInformation', forAuthority(filedBy))
}
