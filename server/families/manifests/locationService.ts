import type { Context } from 'hono'
import type { World } from '../../world'
import type { KeptManifest } from './manifests'
import { now } from '../../../src/records/dates'
import { bodyOf, envelope, refuse } from '../../api'
import { provincialNumber } from './manifestNumbers'
import { manifests } from './manifests'
import { addPoint, placeOf } from './tracks'

/** The number of a manifest whose transport a visitor can track without an account. */
export const trackedNumber = () => provincialNumber({ id: '20007', countrycode: '660101' })

const numbered = (world: World, number: unknown) => manifests(world).filter(({ paperno, resPaperno }) => [paperno, resPaperno].includes(String(number)))

/** The national location service, which knows every manifest and accepts its positions from any phone. */
export const locationService = {
  '/location/mobile/getYcKsld/:number': answer((world, c) => numbered(world, c.req.param('number')).map(asKnown)),
  '/location/mobile/saveDeviceData': answer(() => {}),
  '/location/mobile/savePoints': answer(async (world, c) => {
    const body = await bodyOf(c)
    const [manifest] = numbered(world, body.ksldbh)
    if (!manifest || !body.phone)
      refuse('没有找到该联单')
    addPoint(world, manifest.id, { place: placeOf(body), time: body.time || now() })
  }),
}

function answer(work: (world: World, c: Context) => unknown) {
  return async (world: World, c: Context) => c.json(await envelope(() => work(world, c)))
}

function asKnown({ paperno, createDate, cunitname, cunitAddress, junitname, munitaddress }: KeptManifest) {
  return {
    ksldbh: paperno,
    wfycrq: createDate,
    wfycdwmc: cunitname,
    wfycdwdz: cunitAddress,
    wfjsdwmc: junitname,
    wfjsdz: munitaddress,
  }
}
