import type { Code } from './codes'
import type { LedgerEntry } from './ledger'
import { is } from './codes'
import { withUnit } from './quantities'

export interface Status {
  label: string
  tone: 'good' | 'info' | 'warn' | 'bad' | 'plain'
}

/** The status of a manifest: the step that it has reached. */
export const manifestStatuses: Record<number, Status> = {
  0: { label: '待派遣', tone: 'warn' },
  1: { label: '待出库', tone: 'warn' },
  2: { label: '待运输', tone: 'warn' },
  3: { label: '运输中', tone: 'info' },
  4: { label: '待办结', tone: 'info' },
  5: { label: '已办结', tone: 'good' },
  6: { label: '异常办结', tone: 'bad' },
  7: { label: '注销', tone: 'plain' },
}

/** The steps as reported to the national platform: fill-in, hand-over, start and end of transport, completion, cancellation. */
export type SendType = 'cf' | 'gx' | 'ys' | 'dd' | 'jy' | 'zx'

/** Since then every step is reported to the national platform. */
export const unreportedUntil = '2021-12-31 23:59:59'

/** Medical waste followed a year later. */
export const medicalUnreportedUntil = '2022-12-31 23:59:59'

export const transportModes = [
  { code: '0', value: '道路运输' },
  { code: '1', value: '管道运输' },
]

/** The packages that a hand-over offers. */
export const handOverPackages = [
  { code: '1', value: '圆桶' },
  { code: '2', value: '槽罐' },
  { code: '3', value: '编织袋' },
  { code: '4', value: '其他' },
]

/** What a waste line takes from one ledger entry. */
export interface LedgerPick extends Partial<LedgerEntry> {
  /** The entry drawn on. */
  accountId: string
  outNumber: string | number
  pkId?: string
}

/** What a picker of ledger records gets: the line that it fills, and the manifest around it. */
export interface LedgerPickContext {
  /** Key of the line; one that was just added has none. */
  id?: string
  wastename: string
  wastecode: string
  /** Key of the manifest. */
  wasteid: string
  obj: Manifest
  thiswaste: WasteLine
}

/** One waste of a manifest: the servers' `tBasTranManifwaste`. */
export interface WasteLine {
  pkId?: string
  id?: string
  paperno?: string
  manifestId?: string
  /** The line of the transfer plan that it draws on. */
  planwasteid?: string
  /** Number of that plan. */
  zyjhbh?: string
  wastename: string
  wastecode: string
  wastetype?: string
  waste?: string
  physical?: string
  dangerouschar?: string
  /** "3" tonnes, "2" barrels. */
  unit?: Code
  /** What was left of the plan when the line was filled. */
  surplusNumber?: Code
  outnum?: Code
  /** Utilisation or disposal method of the plan. */
  disposal?: string
  containertype?: string
  packagenumber?: Code
  wasteChildren?: LedgerPick[] | null

  // What the operator records on receiving it.
  receptionopinion?: string
  receptionaim?: string
  receptionmass?: Code
  receptiontime?: string
  discrepancies?: string
  differdescription?: string
  disposaltype?: string
  facilityid?: string
  facilityname?: string
  packtype?: string
  packnum?: Code
  selfwastename?: string
  /** Only set if the waste was weighed; such a manifest can't be finished on the phone. */
  receivingno?: string

  // What only waste that is cleared as it arises has.
  facilityNo?: string
  facilityNames?: string
  containerNo?: string
  producePerson?: string
  dangerousecharList?: string[]
  oknum?: Code

  // What only the server uses.
  isCheck?: boolean
  createDate?: string
  createId?: string
  creator?: string
}

/** One consignment of waste on its way from producer to operator: the servers' `tBasTranManifest`. */
export interface Manifest {
  id: string
  pkId?: string
  /** Provincial number. */
  paperno: string
  /** National number; empty until the national platform accepted the fill-in. */
  resPaperno?: string | null
  planno?: string
  resPlanNo?: string
  manageId?: string
  createDate?: string
  systemSource?: string
  /** "0" normal, "1" cleared as it arises, "2" battery, "3" entered later, "4" substitute, "6" medical, "8" remote warehouse; "5" and "7" also occur. */
  dataSource?: Code
  /** "1" in the province, "2" across provinces. */
  tranManifestType?: Code
  status: Code
  /** Last step that the national platform accepted: "0" fill-in, "1" hand-over, "5" start, "2" end, "3" completion. */
  sendstatus?: Code | null
  /** "1" when the driver refused it. */
  driverRefuse?: Code | null
  /** Why the driver refused it. */
  auditRemark?: string | null
  /** "0" road, "1" pipeline. */
  isConduit?: Code
  isGreen?: Code
  wasteList?: WasteLine[]

  // The producer.
  enterid?: string
  cunitname?: string
  unitAddress?: string
  cunitAddress?: string
  provincecode?: string
  citycode?: string
  /** The county. */
  countrycode?: string
  clinkman?: string
  clinkmantel?: string
  cphone?: string
  urgenttel?: string
  planStartTime?: string
  planEndTime?: string
  /** The remote warehouse that ships the waste, where it isn't the producer itself. */
  warehouseId?: string
  warehouseName?: string
  warehouseAddress?: string
  warehouseCounty?: string
  warehouseLinkman?: string
  warehouseLinkmanTel?: string

  // The operator.
  jenterid?: string
  buslicense?: string
  junitname?: string
  jprovincecode?: string
  jcitycode?: string
  jcountrycode?: string
  munitaddress?: string
  jlinkman?: string
  jlinkmantel?: string
  /** The operator's warehouse that receives the waste. */
  manageWarehouseId?: string
  manageWarehouseName?: string
  manageWarehouseAddress?: string
  manageWarehouseLinkman?: string
  manageWarehouseLinkmanTel?: string

  // The transport unit, its driver and car.
  manageTranUnitId?: string
  yenterid?: string
  yunitname?: string
  yprovincecode?: string
  ycitycode?: string
  ycountrycode?: string
  yunitAddress?: string
  ylinkman?: string
  ylinkmantel?: string
  ylicense?: string
  driverid?: string
  drivername?: string
  drivertel?: string
  escortid?: string
  escortname?: string
  escorttel?: string
  platenumbe?: string
  carOwner?: string
  /** Trailer plate. */
  listing?: string

  ptime?: string
  ytime?: string
  ltime?: string
  starttime?: string
  arrivetime?: string
  jtime?: string
  outPerson?: string
  transportPerson?: string
  /** Places that the route passes. */
  others?: string

  // The rows of lists also have the fields of one waste: the next one to be received.
  wasteid?: string
  wastename?: string
  wastecode?: string
  wastetype?: string
  waste?: string
  physical?: string
  dangerouschar?: string
  planwasteid?: string
  outnum?: Code
  unit?: Code
}

/** The wastes of a list row. Every row names one waste itself, but only some lists also have `wasteList`. */
export function wastesIn({ wasteList, wastename = '', wastecode = '', outnum, unit }: Manifest): WasteLine[] {
  const wastes = wasteList?.length ? wasteList : wastename ? [{ wastename, wastecode, outnum }] : []
  return wastes.map(waste => ({ ...waste, unit: waste.unit ?? unit }))
}

/** The same as a short text. */
export const wasteText = (manifest: Manifest) => wastesIn(manifest).map(({ wastename, outnum, unit }) => `${wastename ?? ''} ${withUnit(outnum, unit)}`.trim()).join('，')

const refusedByDriver: Status = { label: '司机拒收', tone: 'bad' }

/** A manifest that was cancelled because its driver refused the waste shows that instead. */
export const statusOf = ({ status, driverRefuse }: Pick<Manifest, 'status' | 'driverRefuse'>) => is(driverRefuse, 1) ? refusedByDriver : manifestStatuses[Number(status)]

/** Producer and receiver are one enterprise: its own waste comes back from a remote warehouse. */
export const isInternal = ({ enterid, jenterid }: Pick<Manifest, 'enterid' | 'jenterid'>) => is(enterid, jenterid ?? '')
