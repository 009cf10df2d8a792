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
  statuses?: number[]
  /** The last step that was reported to the national platform: 0 fill-in, 1 hand-over, 5 start, 2 end. */
  reportedStep?: number
  dataSources?: number[]
  when?: (facts: ReturnType<typeof factsOf>) => boolean
}

const { OSTREL, MORVEK, FALDEN, PELVAR, DUNMAR, R37 } = AppType
const provincialReporting: Edition[] = [MORVEK, FALDEN, PELVAR, DUNMAR]
const reporting: Edition[] = [...provincialReporting, R37]

export const producerRoles = ['cfqy', 'cfqydb']
const operatorRoles = ['jyqy', 'jyqydb']
const driverRoles = ['sjjd', 'yfsjjd']
/** The roles that file manifests and hand over waste. */
const senderRoles = [...producerRoles, ...operatorRoles, 'zyd', 'shipping warehouse']
const senderOrReceiverRoles = [...senderRoles, 'receiving warehouse']

const belmarRules: OperationRule[] = [
  { operation: 'toTranmanifestDetail' },
  { operation: 'tranout', statuses: [1], roles: [...producerRoles, 'jyqy'], when: m => !m.isFromWarehouse && m.isOwnWaste && (m.hasNationalNumber || m.isMedical || m.isInternal) },
  { operation: 'tranout', statuses: [1], roles: ['shipping warehouse'], dataSources: [1, 8], when: m => m.hasNationalNumber || m.isInternal },
  { operation: 'transave', statuses: [0, 1], roles: senderRoles, when: m => m.isOwnWaste && !m.hasNationalNumber && !m.isInternal && m.isPlannedSince2022 },
  { operation: 'tranoutnew', statuses: [2], reportedStep: 0, roles: senderRoles, when: m => m.isOwnWaste && m.hasNationalNumber && !m.isInternal },
  { operation: 'tranoutnew', statuses: [3, 4, 5], reportedStep: 0, roles: senderOrReceiverRoles, when: m => m.hasNationalNumber && !m.isInternal },
  { operation: 'takepaper', statuses: [0], roles: driverRoles, when: m => m.hasNationalNumber || m.isMedical },
  { operation: 'transportdispatch', statuses: [0], roles: ['ysqy'], when: m => m.hasNationalNumber || m.isMedical },
  { operation: 'finishtranstart', statuses: [3, 4, 5], reportedStep: 1, when: m => !m.isInternal },
  { operation: 'finishtranend', statuses: [4, 5], reportedStep: 5, when: m => !m.isInternal },
  { operation: 'finish', statuses: [3], reportedStep: 5, roles: operatorRoles, when: m => m.isForOperator },
  { operation: 'finish', statuses: [4], reportedStep: 2, roles: operatorRoles, when: m => m.isForOperator },
  { operation: 'finish', statuses: [3, 4], roles: operatorRoles, dataSources: [6], when: m => m.isForOperator },
  { operation: 'finish', statuses: [0, 1, 2, 3, 4], roles: operatorRoles, dataSources: [8], when: m => m.isForOperator && m.isInternal === m.isInternalList },
  { operation: 'finish', statuses: [3], reportedStep: 5, roles: ['receiving warehouse'] },
  { operation: 'finish', statuses: [4], reportedStep: 2, roles: ['receiving warehouse'] },
  { operation: 'finishnew', statuses: [5], reportedStep: 2, roles: operatorRoles, when: m => !m.isMedical && !m.isInternal },
]

const otherRules: OperationRule[] = [
  { operation: 'toTranmanifestDetail' },
  { operation: 'transave', statuses: [0, 1], roles: senderRoles, editions: reporting, dataSources: [0, 1, 2, 3], when: m => m.isOwnWaste && !m.hasNationalNumber },
  { operation: 'transave', statuses: [0, 1], roles: senderRoles, editions: [OSTREL], dataSources: [0, 3], when: m => m.isOwnWaste && !m.hasNationalNumber && m.isSince2022 },
  { operation: 'tranout', statuses: [1], roles: [...producerRoles, ...operatorRoles, 'zyd'], dataSources: [0, 2, 3], when: m => m.hasNationalNumber && m.isOwnWaste },
  { operation: 'tranout', statuses: [1], roles: [...producerRoles, ...operatorRoles, 'zyd'], editions: [R37], dataSources: [7], when: m => m.hasNationalNumber && m.isOwnWaste },
  { operation: 'tranout', statuses: [1], roles: [...producerRoles, ...operatorRoles, 'zyd'], when: m => m.isBefore2022 && m.isOwnWaste },
  { operation: 'tranout', statuses: [1], roles: producerRoles, dataSources: [1], when: m => m.hasNationalNumber },
  { operation: 'tranoutnew', statuses: [2], reportedStep: 0, roles: senderRoles, editions: reporting, dataSources: [0, 1, 2, 3], when: m => m.isOwnWaste },
  { operation: 'tranoutnew', statuses: [3, 4, 5], reportedStep: 0, roles: senderRoles, editions: reporting, when: m => m.hasNationalNumber && m.isReportedByApp && !m.isInternal },
  { operation: 'takepaper', statuses: [0], roles: driverRoles, when: m => m.hasNationalNumber || m.isMedical },
  { operation: 'transportdispatch', statuses: [0], roles: ['ysqy'], when: m => m.hasNationalNumber },
  { operation: 'finish', statuses: [4], reportedStep: 2, roles: operatorRoles, editions: reporting, when: m => m.isForOperator },
  { operation: 'finish', statuses: [4], roles: operatorRoles, editions: reporting, dataSources: [2, 4, 5, 6], when: m => m.isForOperator },
  { operation: 'finishOstrel', statuses: [4], roles: operatorRoles, editions: [OSTREL], when: m => m.isForOperator },
  { operation: 'finishtranstart', statuses: [3, 4, 5], reportedStep: 1, editions: reporting, when: m => m.isReportedByApp && !m.isInternal },
  { operation: 'finishtranend', statuses: [4, 5], reportedStep: 5, editions: provincialReporting, when: m => m.isReportedByApp },
  { operation: 'finishtranend37', statuses: [4, 5], reportedStep: 5, editions: [R37] },
  { operation: 'finishnew', statuses: [5], reportedStep: 2, roles: operatorRoles, editions: provincialReporting, when: m => m.isReportedByApp && !m.isInternal },
]

/** The buttons of a manifest's card. */
export function actionsOf(manifest: Manifest, { role, edition, filter }: ListContext) {
  const effectiveRole = filter.warehouseId ? 'shipping warehouse' : filter.manageWarehouseId ? 'receiving warehouse' : role
  const facts = factsOf(manifest, edition, filter)
  const matchingRules = (edition === AppType.BELMAR ? belmarRules : otherRules).filter(({ roles, editions, statuses, reportedStep, dataSources, when }) =>
    (!roles || roles.includes(effectiveRole))
    && (!editions || editions.includes(edition))
    && (!statuses || is(manifest.status, ...statuses))
    && (reportedStep === undefined || is(manifest.sendstatus, reportedStep))
    && (!dataSources || is(manifest.dataSource, ...dataSources))
    && (!when || when(facts)))
  return [...new Set(matchingRules.map(({ operation }) => operation))].map(operation => ({ operation, label: labels[operation] }))
}

function factsOf(manifest: Manifest, edition: Edition, { enterid, jenterid, belmar }: ListContext['filter']) {
  const [createDate, planStartTime] = [manifest.createDate, manifest.planStartTime].map(timeText)
  const listOwner = enterid || jenterid
  return {
    hasNationalNumber: !!manifest.resPaperno,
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
