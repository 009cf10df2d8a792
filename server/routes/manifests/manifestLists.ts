import type { Call, RouteGroup } from '../../api'
import type { Database } from '../../db'
import type { StoredLine, StoredManifest } from './manifests'
import { today } from '../../../src/records/dates'
import { isInternal } from '../../../src/records/manifest'
import { add } from '../../../src/records/quantities'
import { barrels } from '../../rows'
import { isRejected, requests } from '../plans/requests'
import { acceptedWastes, canTake, driverNamed, isDrivenBy, isVisible, manifests } from './manifests'

type Filters = Record<string, unknown>

type Test = (manifest: StoredManifest, value: string, db: Database, filters: Filters) => boolean

const isSame = (field: keyof StoredManifest): Test => (manifest, value) => String(manifest[field] ?? '') === value
const hasText = (field: keyof StoredManifest): Test => (manifest, value) => String(manifest[field] ?? '').includes(value.trim())
const hasWaste = (field: keyof StoredLine): Test => ({ wasteList }, value) => wasteList.some(line => String(line[field] ?? '').includes(value.trim()))
const hasDriver: Test = (manifest, value, db) => isDrivenBy(manifest, driverNamed(db, value))

/** The filter for each request field. Empty fields, and those that aren't listed here, don't filter. */
const tests: Record<string, Test> = {
  paperno: hasText('paperno'),
  resPaperno: hasText('resPaperno'),
  planno: hasText('planno'),
  unitname: hasText('cunitname'),
  cunitname: hasText('cunitname'),
  junitname: hasText('junitname'),
  munitname: hasText('junitname'),
  yunitname: hasText('yunitname'),
  platenumbe: hasText('platenumbe'),
  wastename: hasWaste('wastename'),
  wastecode: hasWaste('wastecode'),
  /** A warehouse also ends the transports that arrive there, so its list of manifests to finish includes those under way. */
  status: (manifest, value, _db, { manageWarehouseId }) => manifest.status === value || (!!manageWarehouseId && value === '4' && manifest.status === '3'),
  enterid: isSame('enterid'),
  enterId: isSame('enterid'),
  jenterid: isSame('jenterid'),
  yenterid: isSame('yenterid'),
  warehouseId: isSame('warehouseId'),
  manageWarehouseId: isSame('manageWarehouseId'),
  dataSource: (manifest, value) => value === 'onuse' || manifest.dataSource === value,
  tranManifestType: isSame('tranManifestType'),
  tranmanifesttype: isSame('tranManifestType'),
  isGreen: isSame('isGreen'),
  jtime: ({ jtime }, value) => !!jtime?.startsWith(value),
  bjstartdate: ({ jtime }, value) => !!jtime && jtime.slice(0, 10) >= value,
  bjenddate: ({ jtime }, value) => !!jtime && jtime.slice(0, 10) <= value,
  belmar: (manifest, value) => value !== '1' || isInternal(manifest),
  provincecode: ({ provincecode, jprovincecode }, value) => [provincecode, jprovincecode].includes(value),
  hisdriverid: hasDriver,
  driveruserid: hasDriver,
  drivertel: hasDriver,
  // Manifests that aren't dispatched yet have no driver: the list shows those that this driver may take.
  driverid: (manifest, value, db, filters) => String(filters.status) === '0'
    ? canTake(manifest, driverNamed(db, value))
    : hasDriver(manifest, value, db, filters),
}

function select(call: Call, filters: Filters) {
  const activeFilters = Object.entries(filters).filter(([field, value]) => tests[field] && (value ?? '') !== '')
  return manifests(call.db).filter(manifest => isVisible(call, manifest)
    && activeFilters.every(([field, value]) => tests[field](manifest, String(value), call.db, filters)))
}

/** The filters of each list whose rows can be counted, by its name in the request; `query` is the id of an enterprise or driver. */
const lists: Record<string, (query: unknown) => Filters> = {
  cfqy: enterid => ({ enterid }),
  cfqydb: enterid => ({ enterid, status: 1, isGreen: '0' }),
  jyqy: jenterid => ({ jenterid }),
  jyqydb: jenterid => ({ jenterid, status: 4 }),
  jyqytoday: jenterid => ({ jenterid, status: 5, jtime: today() }),
  ysdw: yenterid => ({ yenterid }),
  ysqy: yenterid => ({ yenterid }),
  ldgl: yenterid => ({ yenterid }),
  sj: driveruserid => ({ driveruserid }),
  sjjd: driverid => ({ driverid, status: 0 }),
  lsldsj: hisdriverid => ({ hisdriverid }),
  yfsjjd: enterid => ({ enterid, status: 0, dataSource: 6 }),
  zyd: enterid => ({ enterid, dataSource: 2 }),
  sddw: enterid => ({ enterid, dataSource: 2 }),
}

const count = (call: Call) => select(call, { ...lists[call.body.role]?.(call.body.query), ...call.body }).length

/** A row also has the fields of one waste: the first one that isn't received yet. */
function row(manifest: StoredManifest) {
  const line = manifest.wasteList.find(({ receptionopinion }) => !receptionopinion) ?? manifest.wasteList[0]
  const { pkId: wasteid, wastename, wastecode, wastetype, waste, dangerouschar, physical, outnum, unit, planwasteid } = line
  return { ...manifest, wasteid, wastename, wastecode, wastetype, waste, dangerouschar, physical, outnum, unit, planwasteid }
}

export const page = (call: Call) => select(call, call.body).map(row)

/** The manifest field that holds the user's enterprise, by the role in the request. */
const partyFields: Record<string, string> = { wxfwcsy: 'enterid', ylfwcsy: 'enterid', jydw: 'jenterid', ysdw: 'yenterid' }

function totals(call: Call) {
  const { account, body } = call
  const ownFilter = account.roles.includes('sj') ? { driverid: account.id } : { [partyFields[body.roleType]]: account.enterprise }
  const found = select(call, { ...ownFilter, ...body })
  const sum = (field: 'outnum' | 'receptionmass') => {
    const lines = found.filter(({ status }) => status !== '7').flatMap(({ wasteList }) => acceptedWastes(wasteList))
    const total = (inBarrels: boolean) => add(...lines.filter(({ unit }) => (unit === barrels) === inBarrels).map(line => line[field]))
    return `${total(false)}吨，${total(true)}桶`
  }
  return [`联单数量：${found.length}份`, `移出量：${sum('outnum')}`, `接受量：${sum('receptionmass')}`]
}

export const manifestListRoutes: RouteGroup = (business, mobile) => {
  mobile.list('/tranManifest', page)
  business.list('/tranManifest', page)
  mobile.post('/tranManifest/count', count)
  business.post('/tBasTranManifest/getTranManifestWeight', totals)

  business.get('/home/homeData/wxfwcsy', (call) => {
    const enterid = call.account.enterprise
    return {
      productMainfestHandleCount: select(call, lists.cfqydb(enterid)).length,
      discussRejectedCount: requests(call.db).filter(request => request.enterId === enterid && isRejected(request)).length,
    }
  })
  business.get('/home/homeData/ysdw', (call) => {
    const yenterid = call.account.enterprise
    return {
      transMainfestDispatchCount: select(call, { yenterid, status: 0 }).length,
      transMainfestTransportCount: select(call, { yenterid, status: 3 }).length,
    }
  })
}
