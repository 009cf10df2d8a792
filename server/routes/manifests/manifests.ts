import type { LedgerPick, Manifest, WasteLine } from '../../../src/records/manifest'
import type { Call } from '../../api'
import type { Database } from '../../db'
import type { Account } from '../../people'
import type { Driver } from '../transport/transport'
import { subtract } from '../../../src/records/quantities'
import { refuse } from '../../api'
import { isWithin } from '../../areas'
import { table } from '../../db'
import { enterpriseOf } from '../../people'
import { driverOfAccount, drivers } from '../transport/transport'
import { manifestSeed } from './manifestSeed'

/** A manifest as the server stores it; codes are strings. */
export interface StoredManifest extends Manifest {
  pkId: string
  createDate: string
  status: string
  sendstatus: string
  resPaperno: string | null
  dataSource: string
  tranManifestType: string
  enterid: string
  jenterid: string
  yenterid: string
  countrycode: string
  jcountrycode: string
  wasteList: StoredLine[]
  /** The photos at the hand-over and at the start. */
  imglist?: unknown
  startImglist?: unknown
}

export interface StoredLine extends WasteLine {
  pkId: string
  outnum: string
  wasteChildren: (LedgerPick & { receiveFlag?: string })[]
  wasteOther?: string
  batteriesBrand?: string
}

export const manifests = table(manifestSeed)

export function manifestNamed(db: Database, key: unknown) {
  return manifests(db).find(({ id, paperno }) => key === id || key === paperno) ?? refuse('没有找到该联单')
}

export const isMedical = ({ dataSource }: Pick<Manifest, 'dataSource'>) => dataSource === '6'

/** The waste has left its producer, and no refusal brought it back. */
export const isHandedOver = ({ status, wasteList }: StoredManifest) => Number(status) >= 2 && status !== '7' && acceptedWastes(wasteList).length > 0

/** The wastes without what the operator refused, which can be a whole line or single batches of it. */
export function acceptedWastes(wastes: StoredLine[]): StoredLine[] {
  return wastes.filter(({ receptionopinion }) => receptionopinion !== '1').map((line) => {
    const refused = line.wasteChildren.filter(({ receiveFlag }) => receiveFlag === '1')
    if (!refused.length)
      return line
    return {
      ...line,
      outnum: String(subtract(line.outnum, ...refused.map(({ outNumber }) => outNumber))),
      wasteChildren: line.wasteChildren.filter(batch => !refused.includes(batch)),
    }
  })
}

/** Requests identify a driver by account, record id or phone number. */
export function driverNamed(db: Database, key: unknown) {
  return drivers(db).find(driver => [driver.driveruserid, driver.driverid, driver.pkId, driver.drivertel].includes(String(key)))
}

export const isDrivenBy = (manifest: StoredManifest, driver?: Driver) => !!driver && manifest.drivertel === driver.drivertel

/** A driver with this authorization can take the manifests that their transport unit hasn't dispatched yet. */
export function canTake(manifest: StoredManifest, driver?: Driver) {
  return driver?.authorization === '1' && manifest.yenterid === driver.enterid && manifest.status === '0'
}

const isDriver = ({ roles }: Account) => roles.includes('sj')

/** The parties to a transfer; `is` tells whether the user is that party. */
export const parties = {
  producer: {
    name: '移出单位',
    is: ({ account }: Call, { enterid, warehouseId }: StoredManifest) => warehouseId ? warehouseId === account.id : enterid === account.enterprise,
  },
  /** The authority that files for a producer without an account. */
  substitute: {
    name: '管理部门',
    is: ({ db, account }: Call, { dataSource, countrycode }: StoredManifest) => dataSource === '4' && !!account.authority && isWithin(countrycode, enterpriseOf(db, account.enterprise)!.area),
  },
  carrier: {
    name: '运输单位',
    is: ({ account }: Call, { yenterid }: StoredManifest) => yenterid === account.enterprise && !isDriver(account),
  },
  taker: {
    name: '可自行接单的司机',
    is: ({ db, account }: Call, manifest: StoredManifest) => canTake(manifest, driverOfAccount(db, account.id)),
  },
  driver: {
    name: '司机',
    is: ({ db, account }: Call, manifest: StoredManifest) => isDrivenBy(manifest, driverOfAccount(db, account.id)),
  },
  operator: {
    name: '接受单位',
    is: ({ account }: Call, { jenterid, manageWarehouseId }: StoredManifest) => manageWarehouseId === account.id || jenterid === account.enterprise,
  },
}

export type Party = keyof typeof parties

/** Enterprises see the manifests in which they take part, authorities those that start or end in their area. */
export function isVisible(call: Call, manifest: StoredManifest) {
  const { account, db } = call
  if (!account.authority)
    return manifest.yenterid === account.enterprise || parties.producer.is(call, manifest) || parties.operator.is(call, manifest)
  const { area } = enterpriseOf(db, account.enterprise)!
  return [manifest.countrycode, manifest.jcountrycode].some(code => isWithin(code, area))
}

export function visibleManifest(call: Call, key: unknown) {
  const manifest = manifestNamed(call.db, key)
  return isVisible(call, manifest) ? manifest : refuse('没有权限查看该联单')
}
