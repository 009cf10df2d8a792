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
  if (!enterpriseOf(body.yenterid))
    refuse('请选择运输单位')
  const id = newId()
  const createDate = now()
  const manifest: KeptManifest = {
    ...body as KeptManifest,
    id,
    pkId: id,
    paperno: provincialNumber({ id, createDate, countrycode: body.countrycode }),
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

/** Medical waste and waste that is handed over as it arises are kept in ledgers of their own. */
const isFromStorage = ({ dataSource }: KeptManifest) => !['1', '6'].includes(dataSource)

export function handOver(call: Call) {
  const { world, body } = call
  const manifest = manifestFor(steps.handOver, call, body.pkId ?? body.id)
  const lines = linesOf(body).map(line => keptLine(manifest, line))
  if (planBehind(world, lines).planNo !== manifest.planno)
    refuse('废物不在该联单的转移计划中')
  if (!body.outPerson || !body.transportPerson)
    refuse('请填写出库部门经办人和运送部门经办人')
  if (isFromStorage(manifest))
    takeFromStorage(call, lines)
  const { outPerson, transportPerson, imglist } = body
  advance(world, manifest, steps.handOver, { outPerson, transportPerson, imglist, ltime: body.ltime || now(), wasteList: lines })
}

function takeFromStorage({ world, account }: Call, lines: KeptLine[]) {
  const own = ledger(world).filter(({ enterid }) => enterid === account.enterprise)
  for (const line of lines) {
    if (!line.wasteChildren.length)
      refuse('请先【选择】台账明细')
    if (Number(line.outnum) !== add(...line.wasteChildren.map(({ outNumber }) => outNumber)))
      refuse(`${line.wastename}的移出量与台账明细的出库量不一致`)
    line.wasteChildren = line.wasteChildren.map(pick => ({ ...pick, ...numbersOf(pick) }))
  }
  takeAllFromStock(world, lines.flatMap(({ wasteChildren }) => wasteChildren))

  function numbersOf({ accountId }: LedgerPick) {
    const { batchnumber, packagenum, ewmwb } = own.find(({ id }) => id === accountId) ?? refuse('所选台账不是本单位的台账')
    return { pkId: newId(), batchnumber, packagenum, ewmwb }
  }
}

/** A driver who doesn't take the waste ends the manifest; everything goes back where it came from. */
export function refuseWaste(call: Call) {
  const { world, body, params } = call
  const manifest = manifestFor(steps.refuse, call, params.id)
  if (!body.auditRemark?.trim())
    refuse('请填写拒收原因!')
  if (isFromStorage(manifest)) {
    manifest.wasteList
      .flatMap(({ wasteChildren }) => wasteChildren)
      .forEach(({ accountId, outNumber }) => putBack(world, accountId, outNumber))
  }
  advance(world, manifest, steps.refuse, { auditRemark: body.auditRemark, driverRefuse: body.driverRefuse ?? '1' })
}
