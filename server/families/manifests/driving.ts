import type { Call } from '../../api'
import type { KeptManifest } from './manifests'
import { now } from '../../../src/records/dates'
import { refuse } from '../../api'
import { parties } from './manifests'
import { reportAll } from './reporting'
import { advance, manifestFor, steps } from './steps'

/** The driver says through which places he will go. */
export function start(call: Call) {
  const { others, imglist, manifestid, paperno } = call.body
  const manifest = manifestFor(steps.start, call, manifestid ?? paperno)
  if (!others?.trim())
    refuse('请填写运输经由地!')
  advance(call.world, manifest, steps.start, { others, startImglist: imglist, starttime: now() })
}

function arrive(call: Call, manifest: KeptManifest) {
  advance(call.world, manifest, steps.end, { arrivetime: now() })
}

export function end(call: Call) {
  const manifest = manifestFor(steps.end, call, call.body.id)
  const isReportedByApp = parties.driver.is(call, manifest) || manifest.sendstatus === '5'
  arrive(call, manifest)
  // An operator who ends a transport of which the platform doesn't know the start goes on to finish it.
  if (!isReportedByApp)
    reportAll(manifest)
}

/** All of them, or none when one is refused. The phone reports none of these ends, so the server does. */
export function endSeveral(call: Call) {
  const chosen = Object.values(call.body).map(id => manifestFor(steps.end, call, id))
  if (!chosen.length)
    refuse('没有运输中的联单')
  chosen.forEach((manifest) => {
    arrive(call, manifest)
    reportAll(manifest)
  })
}
