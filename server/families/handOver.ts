import type { LedgerPick, WasteLine } from '../../src/records/manifest'
import type { Call } from '../api'
import type { KeptLine, KeptManifest } from './manifests'
import { now } from '../../src/records/dates'
import { add } from '../../src/records/quantities'
import { refuse } from '../api'
import { enterpriseOf } from '../people'
import { newId } from '../world'
import { ledger, putBack, takeAllFromStock } from './ledger'
import { provincialNumber } from './manifestNumbers'
import { manifests } from './manifests'
import { isOffered, planBehind } from './planUse'
import { reportOwnSteps } from './reporting'
import { advance, manifestFor, steps } from './steps'

/** What a producer sends to begin a manifest, with the fields of his plan. */
export function fillIn(call: Call) {
  const { world, body } = call
  const plan = planBehind(world, linesOf(body))
  if (!isOffered(call, plan))
    refuse('转移计划不属于本单位')
  if (body.enterid !== plan.enterId || body.jenterid !== plan.manageEnterId)
    refuse('移出单位或接受单位与转移计划不一致')
  if (!enterpriseOf(world, body.yenterid))
    refuse('请选择运输单位')
  const id = newId()
  const createDate = now()
  const manifest: KeptManifest = {
    ...body as KeptManifest,
    id,
    pkId: id,
    paperno: provincialNumber({ id, countrycode: body.countrycode }),
    resPaperno: null,
    createDate,
    tranManifestType: plan.tranType,
    status: '0',
    sendstatus: '0',
    cphone: body.clinkmantel,
    wasteList: [],
  }
  manifest.wasteList = linesOf(body).map(line => keptLine(manifest, line))
  manifests(world).unshift(manifest)
  reportOwnSteps(world, manifest)
  return { id, pkId: id, paperno: manifest.paperno, createDate }
}

function linesOf({ wasteList }: Call['body']): WasteLine[] {
  return wasteList?.length ? wasteList : refuse('请选择要转移出库的废物')
}

/** A line keeps what it was sent with; one that is new gets its keys. */
function keptLine({ id, paperno, wasteList }: KeptManifest, line: WasteLine): KeptLine {
  const known = wasteList?.find(({ pkId }) => pkId === line.pkId)
  const key = known?.pkId ?? newId()
  return { ...known, ...line, id: key, pkId: key, manifestId: id, paperno, outnum: String(line.outnum), wasteChildren: line.wasteChildren ?? [] }
}

/** Medical waste and waste that leaves as it arises are kept in ledgers of their own. */
const isFromStorage = ({ dataSource }: KeptManifest) => !['1', '6'].includes(dataSource)

export function handOver(call: Call) {
  const { world, body } = call
  const manifest = manifestFor(steps.handOver, call, body.pkId ?? body.id)
  const { outPerson, transportPerson, imglist } = body
  if (!outPerson || !transportPerson)
    refuse('请填写出库部门经办人和运送部门经办人')
  const wasteList = linesOf(body).map(line => keptLine(manifest, line))
  if (planBehind(world, wasteList).planNo !== manifest.planno)
    refuse('废物不在该联单的转移计划中')
  for (const line of wasteList)
    line.wasteChildren = line.wasteChildren.map(pick => ({ ...pick, ...isFromStorage(manifest) && entryOf(call, pick), pkId: newId() }))
  if (isFromStorage(manifest)) {
    wasteList.forEach(checkPicks)
    takeAllFromStock(world, picksOf(wasteList))
  }
  advance(world, manifest, steps.handOver, { outPerson, transportPerson, imglist, ltime: body.ltime || now(), wasteList })
}

const picksOf = (lines: KeptLine[]) => lines.flatMap(({ wasteChildren }) => wasteChildren)

/** What the operator reads of a batch when he receives it. */
function entryOf({ world, account }: Call, { accountId }: LedgerPick) {
  const entry = ledger(world).find(({ id, enterid }) => id === accountId && enterid === account.enterprise)
  const { batchnumber, packagenum, ewmwb } = entry ?? refuse('所选台账不是本单位的台账')
  return { batchnumber, packagenum, ewmwb }
}

function checkPicks({ wastename, outnum, wasteChildren }: KeptLine) {
  if (!wasteChildren.length)
    refuse('请先【选择】台账明细')
  if (Number(outnum) !== add(...wasteChildren.map(({ outNumber }) => outNumber)))
    refuse(`${wastename}的移出量与所选台账的出库量不一致`)
}

/** A driver who doesn't take the waste ends the manifest; everything goes back where it came from. */
export function refuseWaste(call: Call) {
  const { world, body, params } = call
  const manifest = manifestFor(steps.refuse, call, params.id)
  if (!body.auditRemark?.trim())
    refuse('请填写拒收原因!')
  if (isFromStorage(manifest))
    picksOf(manifest.wasteList).forEach(({ accountId, outNumber }) => putBack(world, accountId, outNumber))
  advance(world, manifest, steps.refuse, { auditRemark: body.auditRemark, driverRefuse: body.driverRefuse ?? '1' })
}
