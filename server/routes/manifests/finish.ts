import type { LedgerPick, WasteLine } from '../../../src/records/manifest'
import type { Call } from '../../api'
import type { StoredLine, StoredManifest } from './manifests'
import { now } from '../../../src/records/dates'
import { isQuantity } from '../../../src/records/quantities'
import { refuse } from '../../api'
import { isMedical, manifestNamed, manifests, parties } from './manifests'
import { advance, manifestFor, steps } from './steps'

/** The fields that the operator fills in for a waste. Everything else that the form sends is ignored. */
const receptionFields = [
  'receptionopinion',
  'receptionaim',
  'receptionmass',
  'discrepancies',
  'differdescription',
  'disposaltype',
  'facilityid',
  'facilityname',
  'storagelocation',
  'reportName',
  'packtype',
  'packnum',
  'selfwastename',
]

const batchFields = ['receiveFlag', 'receiveNum', 'packagenum']

const pick = (from: object, fields: string[]) => Object.fromEntries(Object.entries(from).filter(([field]) => fields.includes(field)))

const stepFor = (manifest: StoredManifest) => isMedical(manifest) ? steps.finishMedical : steps.finish

const manifestToFinish = (call: Call, key: unknown) => manifestFor(stepFor(manifestNamed(call.db, key)), call, key)

function receive(line: StoredLine, reception: WasteLine, receptiontime: string): StoredLine {
  const { receptionopinion, receptionmass, wasteChildren } = reception
  if (!['0', '1'].includes(String(receptionopinion)))
    refuse(`请选择${line.wastename}的接受意见`)
  if (receptionopinion === '0' && !isQuantity(receptionmass))
    refuse('接受量格式错误')
  const batchOf = ({ pkId }: LedgerPick) => wasteChildren?.find(batch => batch.pkId === pkId) ?? {}
  return {
    ...line,
    ...pick(reception, receptionFields),
    receptiontime,
    wasteChildren: line.wasteChildren.map(batch => ({ ...batch, ...pick(batchOf(batch), batchFields) })),
  }
}

/** Receives all lines in one request. */
export function finish(call: Call) {
  const { db, body } = call
  const manifest = manifestToFinish(call, body.pkId)
  const time = body.receptiontime || now()
  const wasteList = manifest.wasteList.map(line =>
    receive(line, (body.wasteList ?? []).find(({ pkId }: WasteLine) => pkId === line.pkId) ?? {}, time))
  advance(db, manifest, stepFor(manifest), { jtime: time, wasteList })
  return countToFinish(call)
}

/** Receives a single line; the last one finishes the manifest. */
export function finishLine(call: Call) {
  const { db, body } = call
  const manifest = manifestToFinish(call, body.tranManifestId)
  const time = body.receptiontime || now()
  const index = manifest.wasteList.findIndex(({ pkId }) => pkId === body.tranManifwasteId)
  if (index < 0)
    refuse('没有找到该废物')
  manifest.wasteList[index] = receive(manifest.wasteList[index], body as WasteLine, time)
  if (manifest.wasteList.every(({ receptiontime }) => receptiontime))
    advance(db, manifest, stepFor(manifest), { jtime: time })
  return countToFinish(call)
}

function countToFinish(call: Call) {
  return manifests(call.db).filter(manifest => manifest.status === '4' && parties.operator.is(call, manifest)).length
}
