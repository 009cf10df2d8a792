import type { Call } from '../../api'
import type { Database } from '../../db'
import type { Driver } from '../transport/transport'
import type { StoredLine, StoredManifest } from './manifests'
import { now } from '../../../src/records/dates'
import { isQuantity } from '../../../src/records/quantities'
import { refuse } from '../../api'
import { reducedLine } from '../ledgers/stock'
import { planOfLines } from '../plans/planUse'
import { cars, driverOfAccount, escorts, trailers } from '../transport/transport'
import { driverNamed, isMedical } from './manifests'
import { advance, manifestFor, steps } from './steps'

/** Assigns a driver, a vehicle and an escort, who will collect the waste. */
export function dispatch(call: Call) {
  const manifest = manifestFor(steps.dispatch, call, call.body.pkId)
  if (!manifest.resPaperno && !isMedical(manifest))
    refuse('联单还没有国家编号，请先报送填领联单')
  advance(call.db, manifest, steps.dispatch, { ...crewOf(call, manifest), ytime: now() })
}

/** The driver, vehicle and escort in the request, which must all belong to the manifest's transport unit. */
function crewOf(call: Call, { yenterid }: StoredManifest) {
  const { db, body } = call
  const driver = driverFor(call)
  const car = cars(db).find(row => row.platenumbe === (body.platenumbe ?? body.platenumber)) ?? refuse('请选择运输车辆！')
  const escort = escorts(db).find(({ pkId }) => pkId === body.escortid)
  const trailer = trailers(db).find(({ platenumbe }) => platenumbe === body.listing)
  if ([driver, car, escort, trailer].some(resource => resource && resource.enterid !== yenterid))
    refuse('司机、车辆和押运员须属于该联单的运输单位')
  rememberCrew(driver, car.platenumbe, escort?.pkId)
  return {
    driverid: driver.driverid,
    drivername: driver.drivername,
    drivertel: driver.drivertel,
    escortid: escort?.pkId ?? '',
    escortname: escort?.escortname ?? '',
    escorttel: escort?.escorttel ?? '',
    platenumbe: car.platenumbe,
    carOwner: car.owner,
    listing: trailer?.platenumbe ?? '',
    ptime: body.ptime,
  }
}

/** Drivers can only assign themselves; a transport unit can assign any driver who is available for dispatch. */
function driverFor({ db, account, body }: Call) {
  const self = driverOfAccount(db, account.id)
  if (self)
    return self
  const driver = driverNamed(db, body.driverid) ?? refuse('请选择司机！')
  return driver.status === '1' && driver.dispatch === '1' ? driver : refuse('该司机不能派遣')
}

/** When the driver next picks up medical waste, these are preselected. */
function rememberCrew(driver: Driver, platenumber: string, escortid = '') {
  Object.assign(driver, { platenumber, escortid })
}

function medicalManifestFor(call: Call, key: unknown) {
  const manifest = manifestFor(steps.collect, call, key)
  if (!isMedical(manifest))
    refuse('只有医疗废物联单可以直接出库')
  planOfLines(call.db, manifest.wasteList)
  return manifest
}

/** Medical waste is collected without a separate hand-over. The transport unit can assign a crew first, and change it until the collection. */
export function bindCrew(call: Call) {
  const manifest = medicalManifestFor(call, call.body.pkId)
  Object.assign(manifest, crewOf(call, manifest))
}

export function collectAfterBinding(call: Call) {
  const manifest = medicalManifestFor(call, call.body.manifestid)
  if (!manifest.drivertel)
    refuse('请选择司机！')
  collect(call.db, manifest)
}

export function collectAtOnce(call: Call) {
  const manifest = medicalManifestFor(call, call.body.pkId)
  collect(call.db, manifest, crewOf(call, manifest))
}

/** A driver collects several manifests of one institution at once. If it is only one, they can take less than its quantity. */
export function collectSeveral(call: Call) {
  const { db, body } = call
  const chosen: StoredManifest[] = (body.idList ?? []).map((id: unknown) => medicalManifestFor(call, id))
  if (!chosen.length)
    refuse('请选择要出库的联单')
  const [{ wasteList: [line] }, ...others] = chosen
  const quantity = others.length ? line.outnum : quantityTaken(body.removenum || line.outnum, line)
  const crews = chosen.map(manifest => crewOf(call, manifest))
  Object.assign(line, reducedLine(line, quantity))
  chosen.forEach((manifest, index) => collect(db, manifest, crews[index]))
}

function quantityTaken(quantity: unknown, { outnum }: StoredLine) {
  if (!isQuantity(quantity) || Number(quantity) === 0)
    refuse('请输入正确的出库量且出库量不能为0')
  return Number(quantity) > Number(outnum) ? refuse('实际移出量大于转移量') : String(quantity)
}

function collect(db: Database, manifest: StoredManifest, crew: Partial<StoredManifest> = {}) {
  const time = now()
  advance(db, manifest, steps.collect, { ...crew, ytime: time, ltime: time })
}
