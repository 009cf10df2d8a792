import type { Call, RouteGroup } from '../../api'
import type { StoredManifest } from '../manifests/manifests'
import { now } from '../../../src/records/dates'
import { isQuantity } from '../../../src/records/quantities'
import { refuse } from '../../api'
import { barrels, ownRows } from '../../rows'
import { storeFacilities } from '../ledgers/facilities'
import { finishLine } from '../manifests/finish'
import { reportAll } from '../manifests/reporting'
import { advance, manifestFor, steps } from '../manifests/steps'
import { manifestOf, rowOf, rowsAtStatus } from './manifests'
import { pageFor, successReply } from './replies'

const toFinish = (call: Call) => rowsAtStatus(call, 'operator', '4')

function manifestToFinish(call: Call) {
  const manifest = manifestOf(call, 'operator', call.body.zyldbh)
  const [{ pkId, planwasteid, disposal }] = manifest.wasteList
  return { ...rowOf(manifest), mainid: manifest.id, wastepkid: pkId, planwasteid, disposal }
}

/** If the operator enters no quantity, the quantity sent counts as received. */
function receive(call: Call) {
  const { manifestid, wasteid, discrepancies, ...reception } = call.body
  const manifest = manifestOf(call, 'operator', manifestid)
  const receptionmass = reception.receptionmass || manifest.wasteList[0].outnum
  // The legacy form only says whether there is a discrepancy, not which.
  finishLine({ ...call, body: { ...reception, discrepancies: discrepancies === '1' ? '5' : '1', receptionmass, tranManifestId: manifest.id, tranManifwasteId: wasteid } })
  return manifest
}

const reasons = ['数量差异过大', '废物种类不符', '包装损坏', '其他原因']

function finishAbnormally(call: Call): StoredManifest {
  const { zyldbh, confirmoutnum, excptionReason = [] } = call.body
  const manifest = manifestFor(steps.finishAbnormally, call, manifestOf(call, 'operator', zyldbh).id)
  if (confirmoutnum && !isQuantity(confirmoutnum))
    refuse('接收量格式错误')
  const differdescription = excptionReason.map((code: string) => reasons[Number(code)]).join('、')
  // The form sends tonnes, so the received number of barrels is unknown.
  const wasteList = manifest.wasteList.map(line => ({ ...line, receptionmass: line.unit === barrels ? '' : confirmoutnum, differdescription }))
  advance(call.db, manifest, steps.finishAbnormally, { jtime: now(), wasteList })
  return manifest
}

function complete(call: Call) {
  reportAll(Number(call.body.status) === 1 ? finishAbnormally(call) : receive(call))
  return successReply
}

export const legacyCompletion: RouteGroup = (_business, _mobile, legacy) => {
  legacy.post('/jingyingoptionController/getPaperfoInformation', call => pageFor(call, toFinish(call)))
  legacy.post('/jingyingoptionController/getPaperfo', call => toFinish(call).length)
  legacy.post('/jingyingoptionController/getManifest', manifestToFinish)
  legacy.post('/jingyingoptionController/getStorefacility', call => ({
    aaData: ownRows(storeFacilities, call).map(({ id, facilityname }) => ({ id, facilityname })),
  }))
  legacy.post('/jingyingoptionController/changeMainifwasteSHZT', complete)
}
