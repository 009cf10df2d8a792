import type { Call } from '../../api'
import type { StoredManifest } from './manifests'
import { now } from '../../../src/records/dates'
import { refuse } from '../../api'
import { parties } from './manifests'
import { reportAll } from './reporting'
import { advance, manifestFor, steps } from './steps'

/** The driver must name the places on the route. */
export function start(call: Call) {
  const { others, imglist, manifestid, paperno } = call.body
  const manifest = manifestFor(steps.start, call, manifestid ?? paperno)
  if (!others?.trim())
    refuse('请填写运输经由地!')
  advance(call.db, manifest, steps.start, { others, startImglist: imglist, starttime: now() })
}

function arrive(call: Call, manifest: StoredManifest) {
  advance(call.db, manifest, steps.end, { arrivetime: now() })
}

export function end(call: Call) {
  const manifest = manifestFor(steps.end, call, call.body.id)
  const isReportedByApp = parties.driver.is(call, manifest) || manifest.sendstatus === '5'
  arrive(call, manifest)
  // If an operator ends a transport whose start wasn't reported, the app goes on to finishing the manifest without reporting the end.
  if (!isReportedByApp)
    reportAll(manifest)
}

/** Ends all transports, or none if one is refused. The app doesn't report these ends, so the server does. */
export function endSeveral(call: Call) {
  const chosen = Object.values(call.body).map(id => manifestFor(steps.end, call, id))
  if (!chosen.length)
    refuse('没有运输中的联单')
  chosen.forEach((manifest) => {
    arrive(call, manifest)
    reportAll(manifest)
  })
}
