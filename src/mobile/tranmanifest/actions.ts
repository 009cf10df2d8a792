import type { Edition } from '../../records/editions'
import type { Manifest } from '../../records/manifest'
import type { ManifestFilter } from './listRoles'
import { is } from '../../records/codes'
import { timeText } from '../../records/dates'
import { isInternal, unreportedUntil } from '../../records/manifest'
import { AppType } from '../../shell/settings'

/** The list that a card belongs to. */
export interface ListContext {
  role: string
  edition: Edition
  filter: Pick<ManifestFilter, 'enterid' | 'jenterid' | 'warehouseId' | 'manageWarehouseId' | 'belmar'>
}

/** The operations on a card, with the labels of their buttons. */
const labels = {
  toTranmanifestDetail: '详情',
  tranout: '转移出库',
  takepaper: '司机接单',
  transportdispatch: '派遣联单',
  finish: '联单办结',
  finishOstrel: '联单办结',
  transave: '重新报送填领联单',
  tranoutnew: '重新报送转移出库',
  finishtranstart: '重新报送开启运输',
  finishtranend: '重新报送结束运输',
  finishtranend37: '重新报送结束运输',
  finishnew: '重新报送联单办结',
}

export type Operation = keyof typeof labels

/** An operation is offered if all conditions of its line hold. If it has several lines, one is enough. */
interface OperationRule {
  operation: Operation
  roles?: string[]
  editions?: Edition[]
  /** Statuses of the manifest. */
  at?: number[]
  /** The last step that the national platform has: 0 fill-in, 1 hand-over, 5 start, 2 end. */
  reported?: number
  /** Origins of the manifest. */
  from?: number[]
  when?: (facts: ReturnType<typeof factsOf>) => boolean
}

const { OSTREL, MORVEK, FALDEN, PELVAR, DUNMAR, R37 } = AppType
const provincialReporting: Edition[] = [MORVEK, FALDEN, PELVAR, DUNMAR]
const reporting: Edition[] = [...provincialReporting, R37]

export const producer = ['cfqy', 'cfqydb']
const operator = ['jyqy', 'jyqydb']
const driver = ['sjjd', 'yfsjjd']
/** The roles that file manifests and hand over waste. */
const sender = [...producer, ...operator, 'zyd', 'shipping warehouse']
const senderOrReceiver = [...sender, 'receiving warehouse']

const belmarRules: OperationRule[] = [
  { operation: 'toTranmanifestDetail' },
  { operation: 'tranout', at: [1], roles: [...producer, 'jyqy'], when: m => !m.isFromWarehouse && m.isOwnWaste && (m.hasNumber || m.isMedical || m.isInternal) },
  { operation: 'tranout', at: [1], roles: ['shipping warehouse'], from: [1, 8], when: m => m.hasNumber || m.isInternal },
  { operation: 'transave', at: [0, 1], roles: sender, when: m => m.isOwnWaste && !m.hasNumber && !m.isInternal && m.isPlannedSince2022 },
  { operation: 'tranoutnew', at: [2], reported: 0, roles: sender, when: m => m.isOwnWaste && m.hasNumber && !m.isInternal },
  { operation: 'tranoutnew', at: [3, 4, 5], reported: 0, roles: senderOrReceiver, when: m => m.hasNumber && !m.isInternal },
  { operation: 'takepaper', at: [0], roles: driver, when: m => m.hasNumber || m.isMedical },
  { operation: 'transportdispatch', at: [0], roles: ['ysqy'], when: m => m.hasNumber || m.isMedical },
  { operation: 'finishtranstart', at: [3, 4, 5], reported: 1, when: m => !m.isInternal },
  { operation: 'finishtranend', at: [4, 5], reported: 5, when: m => !m.isInternal },
  { operation: 'finish', at: [3], reported: 5, roles: operator, when: m => m.isForOperator },
  { operation: 'finish', at: [4], reported: 2, roles: operator, when: m => m.isForOperator },
  { operation: 'finish', at: [3, 4], roles: operator, from: [6], when: m => m.isForOperator },
  { operation: 'finish', at: [0, 1, 2, 3, 4], roles: operator, from: [8], when: m => m.isForOperator && m.isInternal === m.isInternalList },
  { operation: 'finish', at: [3], reported: 5, roles: ['receiving warehouse'] },
  { operation: 'finish', at: [4], reported: 2, roles: ['receiving warehouse'] },
  { operation: 'finishnew', at: [5], reported: 2, roles: operator, when: m => !m.isMedical && !m.isInternal },
]

const otherRules: OperationRule[] = [
  { operation: 'toTranmanifestDetail' },
  { operation: 'transave', at: [0, 1], roles: sender, editions: reporting, from: [0, 1, 2, 3], when: m => m.isOwnWaste && !m.hasNumber },
  { operation: 'transave', at: [0, 1], roles: sender, editions: [OSTREL], from: [0, 3], when: m => m.isOwnWaste && !m.hasNumber && m.isSince2022 },
  { operation: 'tranout', at: [1], roles: [...producer, ...operator, 'zyd'], from: [0, 2, 3], when: m => m.hasNumber && m.isOwnWaste },
  { operation: 'tranout', at: [1], roles: [...producer, ...operator, 'zyd'], editions: [R37], from: [7], when: m => m.hasNumber && m.isOwnWaste },
  { operation: 'tranout', at: [1], roles: [...producer, ...operator, 'zyd'], when: m => m.isBefore2022 && m.isOwnWaste },
  { operation: 'tranout', at: [1], roles: producer, from: [1], when: m => m.hasNumber },
  { operation: 'tranoutnew', at: [2], reported: 0, roles: sender, editions: reporting, from: [0, 1, 2, 3], when: m => m.isOwnWaste },
  { operation: 'tranoutnew', at: [3, 4, 5], reported: 0, roles: sender, editions: reporting, when: m => m.hasNumber && m.isReportedByApp && !m.isInternal },
  { operation: 'takepaper', at: [0], roles: driver, when: m => m.hasNumber || m.isMedical },
  { operation: 'transportdispatch', at: [0], roles: ['ysqy'], when: m => m.hasNumber },
  { operation: 'finish', at: [4], reported: 2, roles: operator, editions: reporting, when: m => m.isForOperator },
  { operation: 'finish', at: [4], roles: operator, editions: reporting, from: [2, 4, 5, 6], when: m => m.isForOperator },
  { operation: 'finishOstrel', at: [4], roles: operator, editions: [OSTREL], when: m => m.isForOperator },
  { operation: 'finishtranstart', at: [3, 4, 5], reported: 1, editions: reporting, when: m => m.isReportedByApp && !m.isInternal },
  { operation: 'finishtranend', at: [4, 5], reported: 5, editions: provincialReporting, when: m => m.isReportedByApp },
  { operation: 'finishtranend37', at: [4, 5], reported: 5, editions: [R37] },
  { operation: 'finishnew', at: [5], reported: 2, roles: operator, editions: provincialReporting, when: m => m.isReportedByApp && !m.isInternal },
]

/** The buttons of a manifest's card. */
export function actionsOf(manifest: Manifest, { role, edition, filter }: ListContext) {
  const effectiveRole = filter.warehouseId ? 'shipping warehouse' : filter.manageWarehouseId ? 'receiving warehouse' : role
  const facts = factsOf(manifest, edition, filter)
  const matchingRules = (edition === AppType.BELMAR ? belmarRules : otherRules).filter(({ roles, editions, at, reported, from, when }) =>
    (!roles || roles.includes(effectiveRole))
    && (!editions || editions.includes(edition))
    && (!at || is(manifest.status, ...at))
    && (reported === undefined || is(manifest.sendstatus, reported))
    && (!from || is(manifest.dataSource, ...from))
    && (!when || when(facts)))
  return [...new Set(matchingRules.map(({ operation }) => operation))].map(does => ({ does, label: labels[does] }))
}

function factsOf(manifest: Manifest, edition: Edition, { enterid, jenterid, belmar }: ListContext['filter']) {
  const [createDate, planStartTime] = [manifest.createDate, manifest.planStartTime].map(timeText)
  const listOwner = enterid || jenterid
  return {
    hasNumber: !!manifest.resPaperno,
    isMedical: is(manifest.dataSource, 6),
    isFromWarehouse: is(manifest.dataSource, 8) || !!manifest.warehouseId,
    isInternal: isInternal(manifest),
    isInternalList: is(belmar, 1),
    // An operator's lists contain manifests that they send and manifests that they receive.
    isOwnWaste: !listOwner || is(manifest.enterid, listOwner),
    isForOperator: !manifest.manageWarehouseId && (!listOwner || is(manifest.jenterid, listOwner)),
    isReportedByApp: !is(manifest.dataSource, 6) || edition === FALDEN,
    isBefore2022: !!createDate && createDate < unreportedUntil,
    isSince2022: createDate > unreportedUntil,
    isPlannedSince2022: planStartTime > unreportedUntil,
  }
}

/** The screen on which an operator finishes a manifest: medical, by ledger batch, or by waste line. */
export function finishScreenOf({ dataSource, tranManifestType }: Manifest, edition: Edition) {
  if (is(dataSource, 6))
    return 'toMedicalfinish'
  const hasBatches = is(tranManifestType, 1, 4, 5) && (is(dataSource, 0, 1, 3, 8) || (is(dataSource, 7) && edition === R37))
  return hasBatches ? 'finishCode' : 'finish'
}
