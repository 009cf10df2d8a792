import type { LedgerEntry } from '../../../src/records/ledger'
import type { LedgerPick, WasteLine } from '../../../src/records/manifest'
import type { Call } from '../../api'
import type { Database } from '../../db'
import type { Inbound, Stock } from '../ledgers/stock'
import type { StoredLine, StoredManifest } from './manifests'
import { now } from '../../../src/records/dates'
import { add } from '../../../src/records/quantities'
import { refuse } from '../../api'
import { newId } from '../../db'
import { enterpriseOf } from '../../people'
import { batteryStock } from '../batteries/batteries'
import { clearings } from '../ledgers/clearings'
import { ledger } from '../ledgers/ledger'
import { medicalLedger } from '../ledgers/medicalLedger'
import { requireStock } from '../ledgers/stock'
import { canUsePlan, planOfLines } from '../plans/planUse'
import { provincialNumber } from './manifestNumbers'
import { isMedical, manifests } from './manifests'
import { reportOwnSteps } from './reporting'
import { advance, manifestFor, steps } from './steps'

/** Files a new manifest; the request also contains the fields of the transfer plan. */
export function fillIn(call: Call) {
  const { db, body } = call
  const plan = planOfLines(db, linesOf(body))
  if (!canUsePlan(call, plan))
    refuse('转移计划不属于本单位')
  if (body.enterid !== plan.enterId || body.jenterid !== plan.manageEnterId)
    refuse('移出单位或接受单位与转移计划不一致')
  if (!enterpriseOf(db, body.yenterid))
    refuse('请选择运输单位')
  const id = newId()
  const createDate = now()
  const manifest: StoredManifest = {
    ...body as StoredManifest,
    id,
    pkId: id,
    paperno: provincialNumber({ id, countrycode: body.countrycode, createDate }),
    resPaperno: null,
    createDate,
    tranManifestType: plan.tranType,
    isGreen: body.isGreen || body.isConduit,
    status: '0',
    sendstatus: '0',
    cphone: body.clinkmantel,
    wasteList: [],
  }
  manifest.wasteList = linesOf(body).map(line => toStoredLine(manifest, line))
  if (isMedical(manifest))
    drawOnLedger(call, manifest, manifest.wasteList)
  manifests(db).unshift(manifest)
  reportOwnSteps(db, manifest)
  return { id, pkId: id, paperno: manifest.paperno, createDate }
}

function linesOf({ wasteList }: Call['body']): WasteLine[] {
  return wasteList?.length ? wasteList : refuse('请选择要转移出库的废物')
}

/** Merges a line into its stored version; a new line gets its ids. */
function toStoredLine({ id, paperno, wasteList }: StoredManifest, line: WasteLine): StoredLine {
  const stored = wasteList?.find(({ pkId }) => pkId === line.pkId)
  const key = stored?.pkId ?? newId()
  return { ...stored, ...line, id: key, pkId: key, manifestId: id, paperno, outnum: String(line.outnum), wasteChildren: line.wasteChildren ?? [] }
}

/** The fields that the entries of all ledgers share. */
type Entry = Inbound & Stock & Pick<LedgerEntry, 'packagenum' | 'ewmwb'> & { enterid: string }
type Ledger = (db: Database, excluded?: StoredManifest) => Entry[]

/** The ledgers that manifests draw on, by `dataSource`; all others draw on the storage ledger. */
const ledgers: Record<string, Ledger> = { 1: clearings, 2: batteryStock, 6: medicalLedger }

export function handOver(call: Call) {
  const { db, body } = call
  const manifest = manifestFor(steps.handOver, call, body.pkId ?? body.id)
  const { outPerson, transportPerson, imglist } = body
  if (!outPerson || !transportPerson)
    refuse('请填写出库部门经办人和运送部门经办人')
  const wasteList = linesOf(body).map(line => toStoredLine(manifest, line))
  if (planOfLines(db, wasteList).planNo !== manifest.planno)
    refuse('废物不在该联单的转移计划中')
  drawOnLedger(call, manifest, wasteList)
  advance(db, manifest, steps.handOver, { outPerson, transportPerson, imglist, ltime: body.ltime || now(), wasteList })
}

/** Everything must be in stock in the enterprise's ledger; what this manifest has already taken counts as in stock. */
function drawOnLedger({ db, account }: Call, manifest: StoredManifest, wasteList: StoredLine[]) {
  const { [manifest.dataSource]: source = ledger } = ledgers
  const entries = source(db, manifest).filter(({ enterid }) => enterid === account.enterprise)
  wasteList.forEach(checkPicks)
  requireStock(entries, wasteList.flatMap(({ wasteChildren }) => wasteChildren))
  for (const line of wasteList)
    line.wasteChildren = line.wasteChildren.map(pick => ({ ...pick, ...batchOf(entries, pick), pkId: newId() }))
}

/** The details of a batch that the operator sees on reception. */
function batchOf(entries: Entry[], { accountId }: LedgerPick) {
  const { batchnumber, packagenum, ewmwb } = entries.find(({ id }) => id === accountId)!
  return { batchnumber, packagenum, ewmwb }
}

function checkPicks({ wastename, outnum, wasteChildren }: StoredLine) {
  if (!wasteChildren.length)
    refuse('请先【选择】台账明细')
  if (Number(outnum) !== add(...wasteChildren.map(({ outNumber }) => outNumber)))
    refuse(`${wastename}的移出量与所选台账的出库量不一致`)
}

/** If the driver refuses the waste, the manifest is cancelled and everything returns to its ledger. */
export function refuseWaste(call: Call) {
  const { db, body, params } = call
  const manifest = manifestFor(steps.refuse, call, params.id)
  if (!body.auditRemark?.trim())
    refuse('请填写拒收原因!')
  advance(db, manifest, steps.refuse, { auditRemark: body.auditRemark, driverRefuse: body.driverRefuse ?? '1' })
}
