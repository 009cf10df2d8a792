import type { Call, RouteGroup } from '../../api'
import { now } from '../../../src/records/dates'
import { refuse } from '../../api'
import { visibleManifest } from '../manifests/manifests'
import { addPoint, parsePosition, trackOf } from '../manifests/tracks'
import { manifestOf } from './manifests'
import { successReply } from './replies'

/** The phone sends its positions as a list of JSON texts, with blanks between them and empty texts for failed readings. */
function savePositions(call: Call) {
  const { zyldbh, coordsParam } = call.body
  const { id, starttime } = manifestOf(call, 'carrier', zyldbh)
  if (!starttime)
    refuse('联单还没有开始运输')
  for (const text of coordsParam as string[]) {
    if (text.trim())
      addPoint(call.db, id, { place: parsePosition(JSON.parse(text)), time: now() })
  }
  return successReply
}

function track(call: Call) {
  const { id } = visibleManifest(call, call.body.zyldbh)
  const points = trackOf(call.db, id)?.points ?? []
  return { aaData: points.length ? [points.map(({ place: [longitude, latitude] }) => JSON.stringify({ longitude, latitude })).join(', ,')] : [] }
}

export const legacyTracks: RouteGroup = (_business, _mobile, legacy) => {
  // The phone sends its positions every 36 ticks of five seconds.
  legacy.post('/coords/times', () => ({ aaData: [36] }))
  legacy.post('/coords/insertCoords', savePositions)
  legacy.post('/coords/queryWZ', track)
}
