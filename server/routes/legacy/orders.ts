import type { Call, RouteGroup } from '../../api'
import { now } from '../../../src/records/dates'
import { refuse } from '../../api'
import { enterpriseOf } from '../../people'
import { matches } from '../../rows'
import { dispatch } from '../manifests/dispatch'
import { isDrivenBy, manifests, visibleManifest } from '../manifests/manifests'
import { reportAll } from '../manifests/reporting'
import { addPoint, parsePosition } from '../manifests/tracks'
import { cars } from '../transport/transport'
import { carRows, currentDriver, escortRows } from './crew'
import { details, isSupported, manifestOf, manifestsOf, rowOf } from './manifests'
import { pageFor, successReply } from './replies'

/** Manifests that the driver can take on the spot, as their transport unit hasn't dispatched anyone yet. */
const offered = (call: Call) => manifestsOf(call, 'taker').map(rowOf)

/** The requested manifest, if it is loaded, belongs to the driver's unit and has no other driver. */
function loadedManifest(call: Call) {
  const driver = currentDriver(call)
  return manifests(call.db).find(manifest => manifest.paperno === call.body.paperno
    && isSupported(manifest)
    && manifest.yenterid === driver.enterid
    && manifest.status === '2'
    && (!manifest.drivertel || isDrivenBy(manifest, driver)))
}

function addManifest(call: Call) {
  const manifest = loadedManifest(call) ?? refuse('没有对应联单信息')
  const { driverid, drivername, drivertel, platenumber } = currentDriver(call)
  Object.assign(manifest, { driverid, drivername, drivertel, platenumbe: manifest.platenumbe || platenumber })
  return successReply
}

function driverRecord(call: Call) {
  const { drivername, drivertel, enterid, licenseNumber, platenumber } = currentDriver(call)
  return { aaData: [{ sjxm: drivername, lxdh: drivertel, dwmc: enterpriseOf(call.db, enterid)!.name, jszh: licenseNumber, cph: platenumber }] }
}

/** Waste without an owner has no enterprise, so the contact comes from the manifest. */
function producerOf(call: Call) {
  const { enterid, clinkman, clinkmantel } = visibleManifest(call, call.body.zyldbh)
  const { contact, phone } = enterpriseOf(call.db, enterid) ?? { contact: clinkman, phone: clinkmantel }
  return { aaData: [{ lxr: contact, lxdh: phone }] }
}

/** Some forms send the vehicle's id, others its plate number. */
function acceptManifest(call: Call) {
  const { paperno, carId, platenumber, escortId } = call.body
  if (!offered(call).some(({ zyldbh }) => zyldbh === paperno))
    refuse('该联单已被接单', 201)
  const manifest = manifestOf(call, 'taker', paperno)
  reportAll(manifest)
  dispatch({ ...call, body: { pkId: manifest.id, platenumber: platenumber ?? cars(call.db).find(({ id }) => id === carId)?.platenumbe, escortid: escortId } })
  return successReply
}

function savePosition(call: Call) {
  manifestOf(call, 'driver', call.body.paperno)
  const place = parsePosition(call.body)
  manifestsOf(call, 'driver').filter(({ status }) => status === '3').forEach(({ id }) => addPoint(call.db, id, { place, time: now() }))
  return successReply
}

export const legacyOrders: RouteGroup = (_business, _mobile, legacy) => {
  const on = (operation: string, handler: (call: Call) => unknown) => legacy.post(`/TransportDWdaiqueren/${operation}`, handler)

  on('getSceneReportCount', call => offered(call).length)
  on('getSceneReportInfo', call => pageFor(call, offered(call).filter(row => matches(row, call.body, 'zyldbh'))))
  on('getEscortname', call => ({ aaData: escortRows(call.db, currentDriver(call).enterid) }))
  on('getPlatenumbe', call => ({ aaData: carRows(call.db, currentDriver(call).enterid) }))
  on('getLinkManInformation', producerOf)
  on('getStarfIndex', driverRecord)
  on('getSceneReportInformation', call => ({ aaData: [details({ ...call, body: { paperno: call.body.zyldbh } })] }))
  on('insertRELATION', acceptManifest)
  on('getTransferPoint', savePosition)
  on('changePaperAppStatus', addManifest)

  legacy.post('/driverRole/getDataCount', call => loadedManifest(call) ? '1' : '0')
  legacy.post('/driverRole/getConfirmoutnum', call => details(call).ycl)
  legacy.post('/driverRole/getJingyingopInformation', details)
}
