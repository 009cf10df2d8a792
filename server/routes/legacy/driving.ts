import type { Call, RouteGroup } from '../../api'
import type { StoredManifest } from '../manifests/manifests'
import { now } from '../../../src/records/dates'
import { refuse } from '../../api'
import { positionsAlong, route } from '../../geography'
import { matches } from '../../rows'
import { endSeveral, start } from '../manifests/driving'
import { reportAll } from '../manifests/reporting'
import { addPoint, parsePosition } from '../manifests/tracks'
import { carRows, currentDriver, escortRows } from './crew'
import { manifestOf, manifestsOf, placesOf, rowOf } from './manifests'
import { pageFor, successReply } from './replies'
import { unitOf } from './units'

const manifestsAt = (call: Call, ...statuses: string[]) => manifestsOf(call, 'driver').filter(({ status }) => statuses.includes(status))

/** The driver's manifests under way, then those that are loaded and not yet started. */
const navigation = (call: Call) => [...manifestsAt(call, '3'), ...manifestsAt(call, '2')]

/** For the driver, a manifest is finished once its transport has ended. */
const stages: Record<string, string[]> = { 1: ['1'], 2: ['2'], 5: ['4', '5', '6'] }

function units(call: Call) {
  const { enterid } = currentDriver(call)
  return [{ enterid, ...unitOf(call.db, enterid) }].filter(({ dwmc }) => dwmc.includes(String(call.body.unitName ?? '').trim()))
}

/** The manifests of a transport unit that the driver may take. */
const offered = (call: Call) => manifestsOf(call, 'taker').filter(({ yenterid }) => yenterid === call.body.enterid).map(rowOf)

/** Starts all loaded manifests together. For those already under way, the app only resumes sending positions. */
function startAll(call: Call) {
  if (!navigation(call).length)
    refuse('没有待运输的联单')
  for (const manifest of manifestsAt(call, '2')) {
    start({ ...call, body: { manifestid: manifest.id, others: placesOf(manifest) } })
    reportAll(manifest)
  }
  return successReply
}

function end(call: Call) {
  const { paperno, latitude, longitude } = call.body
  const { id } = manifestOf(call, 'driver', paperno)
  endSeveral({ ...call, body: { id } })
  if (latitude && longitude)
    addPoint(call.db, id, { place: parsePosition(call.body), time: now() })
  return successReply
}

function plannedRoute(call: Call) {
  const { enterid, jenterid } = manifestOf(call, 'driver', call.body.zyldbh)
  const positions = positionsAlong(route(call.db, enterid, jenterid), Number.MAX_SAFE_INTEGER)
  return { aaData: [{ planline: positions.join(';') }] }
}

const statusRow = ({ paperno, status }: StoredManifest) => ({ zyldbh: paperno, status })

export const legacyDriving: RouteGroup = (_business, _mobile, legacy) => {
  const on = (operation: string, handler: (call: Call) => unknown) => legacy.post(`/TransportDWdaiqueren/${operation}`, handler)
  const search = (call: Call, rows: ReturnType<typeof rowOf>[]) => pageFor(call, rows.filter(row => matches(row, call.body, 'zyldbh')))

  on('getPaperCount', call => manifestsOf(call, 'driver').length)

  on('getUnitListOfDriver', call => ({ aaData: units(call) }))
  on('getTranPaperCount', call => offered(call).length)
  on('getTranPaperList', call => search(call, offered(call)))
  on('getEscortinfo', ({ db, body }) => ({ aaData: escortRows(db, body.yenterid) }))
  on('getCarinfo', ({ db, body }) => ({ aaData: carRows(db, body.yenterid) }))
  on('getLinkManInfo', ({ db, body }) => ({ aaData: [unitOf(db, body.yenterid)] }))

  on('getDriverPaperList', call => pageFor(call, manifestsAt(call, ...stages[call.body.shzt] ?? []).map(rowOf)))
  on('changeReportSHZTThree', startAll)
  on('getNavigationPaperCount', call => manifestsAt(call, '3').length)

  on('getNavigationPaperList', call => pageFor(call, navigation(call).map(rowOf)))
  on('getAllPaperStatus', call => ({ aaData: navigation(call).map(statusRow) }))
  on('getPaperStatus', call => ({ aaData: [statusRow(manifestOf(call, 'driver', call.body.zyldbh))] }))
  on('getNowRoute', plannedRoute)
  on('changeReportSHZT', end)
}
