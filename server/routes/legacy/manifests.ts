import type { Call } from '../../api'
import type { Party, StoredManifest } from '../manifests/manifests'
import { withUnit } from '../../../src/records/quantities'
import { refuse } from '../../api'
import { fullNameOf } from '../../areas'
import { matches } from '../../rows'
import { isMedical, manifestNamed, manifests, parties, visibleManifest } from '../manifests/manifests'

/** The legacy API only knows manifests with a single waste, and no medical ones. */
export const isSupported = (manifest: StoredManifest) => manifest.wasteList.length === 1 && !isMedical(manifest)

/** The manifests in which the user has this role. */
export function manifestsOf(call: Call, party: Party) {
  return manifests(call.db).filter(manifest => isSupported(manifest) && parties[party].is(call, manifest))
}

export function manifestOf(call: Call, party: Party, paperno: unknown) {
  const manifest = manifestNamed(call.db, paperno)
  return isSupported(manifest) && parties[party].is(call, manifest) ? manifest : refuse('没有权限查看该联单')
}

/** Where a transport begins and ends. The legacy forms don't ask for the places on the way. */
export const placesOf = ({ countrycode, jcountrycode }: StoredManifest) => [countrycode, jcountrycode].map(fullNameOf).join('、')

/** A manifest as lists show it; its details have more. */
export function rowOf({ id, paperno, status, createDate, cunitname, junitname, yunitname, drivername, platenumbe, wasteList: [line] }: StoredManifest) {
  return {
    id,
    zyldbh: paperno,
    zyjhbh: line.zyjhbh,
    shzt: status,
    tlsj: createDate,
    csdwmc: cunitname,
    jsdwmc: junitname,
    ysdwmc: yunitname,
    fwmc: line.wastename,
    fwdm: line.wastecode,
    ycl: withUnit(line.outnum, line.unit),
    dw: String(line.unit),
    sjxm: drivername,
    cph: platenumbe,
  }
}

/** The manifests at one stage that match the search fields of the legacy screens. */
export function rowsAtStatus(call: Call, party: Party, status: unknown) {
  return manifestsOf(call, party)
    .filter(manifest => manifest.status === String(status))
    .map(rowOf)
    .filter(row => matches(row, { ...call.body, csdwmc: call.body.cfqymc }, 'zyldbh', 'ysdwmc', 'csdwmc'))
}

/** The details of a manifest, for all who may see it. */
export function details(call: Call) {
  const manifest = visibleManifest(call, call.body.paperno)
  const { ytime, ltime, starttime, arrivetime, jtime, escortname, wasteList: [line] } = manifest
  return {
    ...rowOf(manifest),
    yyxm: escortname,
    cysj: ytime,
    zcsj: ltime,
    kssj: starttime,
    jssj: arrivetime,
    bjsj: jtime,
    jsl: line.receptionmass && withUnit(line.receptionmass, line.unit),
    yctj: line.differdescription,
  }
}
