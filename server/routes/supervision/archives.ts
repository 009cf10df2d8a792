import type { Call, RouteGroup } from '../../api'
import type { LedgerRow } from '../ledgers/enterpriseLedgers'
import { add } from '../../../src/records/quantities'
import { refuse } from '../../api'
import { enterpriseOf } from '../../people'
import { barrels, matches, requireFields, visibleRows, withNumericCodes } from '../../rows'
import { ownProvince } from '../../settings'
import { enterpriseRegister } from '../accounts/enterpriseRegister'
import { handOvers } from '../ledgers/enterpriseLedgers'
import { inbounds } from '../ledgers/received'

/** The search fields of the register, besides the enterprise's code. */
const fields = [
  ...['qybh', 'dwmc', 'dwszsf', 'dwszcs', 'dwszqx', 'hyfl1', 'hyfl2', 'hyfl3', 'hyfl4', 'gllb'],
  ...['sfwfcsy', 'sfyfcsy', 'sfybgycsy', 'sfwswncsy', 'sfwfjy', 'sfwfys'],
]

const noCategory = '3'

function search(call: Call) {
  const rows = enterpriseRegister(call.db).map(row => ({ ...row, enterid: row.qybh, gllb: row.gllb || noCategory }))
  return visibleRows(rows, call).filter(row => matches<Record<string, unknown>>(row, { ...call.body, tyshxydm: call.body.zzjgdm }, 'tyshxydm', ...fields))
}

function changeCategory({ db, account, body }: Call) {
  if (enterpriseOf(db, account.enterprise)!.area !== ownProvince)
    refuse('管理类别由省级管理部门变更')
  const enterprise = enterpriseOf(db, body.enterId) ?? refuse('没有找到该企业')
  if (!['0', '1', '2'].includes(body.manageType))
    refuse('请选择管理类别')
  requireFields(body, { changeReason: '请填写变更原因' })
  enterprise.category = body.manageType
}

const sumOf = (rows: LedgerRow[], field: string) => add(...rows.map(row => String(row[field])))

/** An enterprise's tonnes per month, without the months that had none. */
function byMonth({ body }: Call, rows: LedgerRow[], time: string, quantity: string, resultField: string) {
  const ofYear = rows.filter(row => row.enterid === body.enterId && row.unit !== barrels && String(row[time]).startsWith(`${body.years}-`))
  return groupsOf(ofYear, row => String(Number(String(row[time]).slice(5, 7))))
    .map(([month, rows]) => ({ month, [resultField]: sumOf(rows, quantity) }))
}

function groupsOf(rows: LedgerRow[], keyOf: (row: LedgerRow) => string) {
  return [...new Set(rows.map(keyOf))].map(key => [key, rows.filter(row => keyOf(row) === key)] as const)
}

/** What an enterprise handed over each year, the latest first. */
function yearsOfManifests(call: Call) {
  const rows = visibleRows(handOvers(call.db), call).filter(({ enterid }) => enterid === call.body.enterId)
  return groupsOf(rows, ({ outtime }) => String(outtime).slice(0, 4))
    .map(([years, rows]) => ({
      years,
      manifestCount: new Set(rows.map(({ tranManifest }) => tranManifest)).size,
      sumReception: sumOf(rows.filter(({ unit }) => unit !== barrels), 'outboundnum'),
      sumOut: sumOf(rows.filter(({ unit }) => unit === barrels), 'outboundnum'),
    }))
    .sort((a, b) => b.years.localeCompare(a.years))
}

/** The register of enterprises, and the yearly and monthly figures in an enterprise's dossier. */
export const archiveRoutes: RouteGroup = (business) => {
  business.list('/tEntEnterprise', call => withNumericCodes(search(call)))
  business.post('/tBasManageTypeRecord/save', changeCategory)

  business.post('/tranManifest/sumManifest', yearsOfManifests)
  business.post('/enterpriseArchives/getWasteOutData', call => byMonth(call, visibleRows(handOvers(call.db), call), 'outtime', 'outboundnum', 'outNum'))
  // Operators' own waste was never received.
  business.post('/enterpriseArchives/getWasteInData', call =>
    byMonth(call, visibleRows(inbounds(call.db), call).filter(({ sysSource }) => sysSource !== '3'), 'intime', 'receivednum', 'receiveNum'))
}
