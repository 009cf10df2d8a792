import type { Call, RouteGroup } from '../../api'
import type { Enterprise } from '../../people'
import type { TransferPlan } from '../plans/plans'
import { add } from '../../../src/records/quantities'
import { refuse } from '../../api'
import { fullNameOf } from '../../areas'
import { accounts, enterpriseOf, enterprises } from '../../people'
import { barrels, matches, tonnes, visibleRows } from '../../rows'
import { ledger } from '../ledgers/ledger'
import { wastes } from '../ledgers/wastes'
import { permitOf } from '../plans/permits'
import { crossProvinceWastes, plans, planWastes } from '../plans/plans'
import { cars, drivers, escorts } from '../transport/transport'
import { pageFor } from './replies'

/** Refuses users who aren't from an authority. */
export const forAuthority = <T>(handler: (call: Call) => T) => (call: Call) => call.account.authority ? handler(call) : refuse('没有权限')

/** "3" operator, "2" transport unit, "1" producer. The first role that matches decides, as an operator may produce waste too. */
const flags = { jydw: '3', ysdw: '2', wxfwcsy: '1' }

function enterprisesFor(call: Call) {
  const rows = enterprises(call.db).flatMap((enterprise) => {
    const roles = accounts(call.db).filter(account => account.enterprise === enterprise.id).flatMap(({ roles }) => roles)
    const flag = Object.entries(flags).find(([role]) => roles.includes(role))?.[1]
    return flag ? [{ ...unitRow(enterprise), enterflag: flag }] : []
  })
  return visibleRows(rows, call)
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

function producer({ db }: Call, enterid: string) {
  const [{ years }] = wastes(db)
  return {
    fwzl: wastes(db).filter(row => row.enterid === enterid && row.years === years).length,
    kcl: add(...ledger(db).filter(row => row.enterid === enterid && row.unit !== barrels).map(({ surplus }) => surplus)),
  }
}

function carrier({ db }: Call, enterid: string) {
  const countOf = (rows: { enterid: string }[]) => rows.filter(row => row.enterid === enterid).length
  return { cls: countOf(cars(db)), sjs: countOf(drivers(db)), yyrs: countOf(escorts(db)) }
}

function operator({ db }: Call, enterid: string) {
  const permit = permitOf(db, enterid)
  return { xkzbh: permit?.licenseNo, yxq: permit?.validEndDate }
}

/** The transfer plans of the enterprises in the authority's area. */
const filingsFor = (call: Call) => visibleRows(plans(call.db).map(plan => ({ ...plan, enterid: plan.enterId })), call)

const massOf = ({ db }: Call, { planNo }: TransferPlan) => add(...[...planWastes(db), ...crossProvinceWastes(db)].filter(waste => waste.planNo === planNo && waste.unit === tonnes).map(({ outNum }) => outNum))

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

function filingDetail(call: Call) {
  const plan = filingsFor(call).find(({ planNo }) => planNo === call.body.paperno) ?? refuse('没有找到该转移备案')
  return { aaData: [{ ...unitRow(enterpriseOf(call.db, plan.enterId)!), ...filingRow(call, plan) }] }
}

export const legacyEnterprises: RouteGroup = (_business, _mobile, legacy) => {
  legacy.post('/administration/getEnterpriseCount', forAuthority(call => enterprisesFor(call).length))
  legacy.post('/administration/checkEnterpriseCount', forAuthority(summary))
  legacy.post('/administration/getEnterpriseInfo', forAuthority(call => pageFor(call, enterprisesFor(call).filter(row => matches(row, call.body, 'enterflag', 'unitname')))))
  legacy.post('/administration/getCFEnterpriseInformation', detail(producer))
  legacy.post('/administration/getYSEnterpriseInformation', detail(carrier))
  legacy.post('/administration/getCZEnterpriseInformation', detail(operator))

  legacy.post('/administration/getTransferRecordCount', forAuthority(call => filingsFor(call).length))
  legacy.post('/administration/checkTransferRecordCount', forAuthority(call => ({ aaData: [{ jhzyl: add(...filingsFor(call).map(plan => massOf(call, plan))) }] })))
  legacy.post('/administration/getTransferRecordInfo', forAuthority(call => pageFor(call, filingsFor(call).map(plan => filingRow(call, plan)).filter(row => matches(row, call.body, 'cunitname')))))
  legacy.post('/administration/getBaEnterpriseInformation', forAuthority(filingDetail))
}
