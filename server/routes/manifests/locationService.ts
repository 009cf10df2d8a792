import type { Context } from 'hono'
import type { Database } from '../../db'
import type { StoredManifest } from './manifests'
import { now } from '../../../src/records/dates'
import { bodyOf, envelope, refuse } from '../../api'
import { provincialNumber } from './manifestNumbers'
import { manifests } from './manifests'
import { addPoint, parsePosition } from './tracks'

/** The number of a manifest whose transport a visitor can track without an account. */
export const trackedNumber = () => provincialNumber({ id: '20007', countrycode: '660101' })

const manifestsNumbered = (db: Database, number: unknown) => manifests(db).filter(({ paperno, resPaperno }) => [paperno, resPaperno].includes(String(number)))

/** The national location service, which knows every manifest and accepts its positions from any phone. */
export const locationService = {
  '/location/mobile/getYcKsld/:number': answer((db, c) => manifestsNumbered(db, c.req.param('number')).map(toNationalRecord)),
  '/location/mobile/saveDeviceData': answer(() => {}),
  '/location/mobile/savePoints': answer(async (db, c) => {
    const body = await bodyOf(c)
    const [manifest] = manifestsNumbered(db, body.ksldbh)
    if (!manifest || !body.phone)
      refuse('没有找到该联单')
    addPoint(db, manifest.id, { place: parsePosition(body), time: body.time || now() })
  }),
}

function answer(handle: (db: Database, c: Context) => unknown) {
  return async (db: Database, c: Context) => c.json(await envelope(() => handle(db, c)))
}

function toNationalRecord({ paperno, createDate, cunitname, cunitAddress, junitname, munitaddress }: StoredManifest) {
  return {
    ksldbh: paperno,
    wfycrq: createDate,
    wfycdwmc: cunitname,
    wfycdwdz: cunitAddress,
    wfjsdwmc: junitname,
    wfjsdz: munitaddress,
  }
}
