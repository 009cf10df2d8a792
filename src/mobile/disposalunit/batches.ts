import type { Checks } from '../../records/checks'
import type { Code } from '../../records/codes'
import type { Edition } from '../../records/editions'
import type { LedgerPick, Manifest, WasteLine } from '../../records/manifest'
import type { ReceivedLine } from './reception'
import { firstFailure } from '../../records/checks'
import { is } from '../../records/codes'
import { add, isQuantity, isWhole } from '../../records/quantities'
import { AppType } from '../../shell/settings'
import { isRefused, newReception, refusalChecks } from './reception'
import { hasTolerance, toleranceProblem } from './tolerance'

/** The part of a waste that the producer took from one ledger entry, as the operator receives it. */
export interface Batch extends LedgerPick {
  /** "0" accepted, "1" refused. */
  receiveFlag: string
  receiveNum: Code
  packagenum: string
  /** The shortened batch number that is displayed. */
  oldbatchnumber?: string
  /** How many packages were handed over. */
  oldpackagenum: string
}

/** A waste that is received batch by batch, or as a whole if the producer named no batches. */
export interface BatchLine extends ReceivedLine {
  wasteChildren: Batch[]
}

export function newBatchLine(line: WasteLine): BatchLine {
  return { ...newReception(line), disposaltype: line.disposal ?? '', wasteChildren: (line.wasteChildren ?? []).map(newBatch) }
}

function newBatch(pick: LedgerPick): Batch {
  const { batchnumber, outNumber, packagenum = '' } = pick
  return {
    ...pick,
    receiveFlag: '0',
    receiveNum: outNumber,
    packagenum,
    oldbatchnumber: batchnumber ? `...${String(batchnumber).slice(-12)}` : undefined,
    oldpackagenum: packagenum,
  }
}

export const hasBatches = ({ wasteChildren }: BatchLine) => wasteChildren.length > 0

/** The number of packages of a labelled batch is on its label and can't be changed. */
export const isLabelled = ({ ewmwb }: Batch) => !!ewmwb

export const isBatchAccepted = ({ receiveFlag }: Batch) => is(receiveFlag, 0)

/** Whether the operator has to enter the number of packages. */
const needsPackageCount = (line: BatchLine) => !hasBatches(line) || !line.wasteChildren.filter(isBatchAccepted).every(isLabelled)

/** Accepting or refusing a waste does the same to all its batches. */
export function changeDisable(line: BatchLine) {
  line.wasteChildren.forEach(batch => isRefused(line)
    ? Object.assign(batch, { receiveFlag: '1', receiveNum: '0' })
    : Object.assign(batch, { receiveFlag: '0', receiveNum: batch.outNumber, packagenum: batch.oldpackagenum }))
}

/** Accepting a batch again restores the quantities that were handed over. Refusing the last one refuses the waste. */
export function changeChildren(line: BatchLine, batch: Batch) {
  Object.assign(batch, isBatchAccepted(batch) ? { receiveNum: batch.outNumber, packagenum: batch.oldpackagenum } : { receiveNum: '0', packagenum: '0' })
  if (!line.wasteChildren.some(isBatchAccepted))
    line.receptionopinion = '1'
}

/** What arrived of a waste, and in how many packages. */
export function receivedOf(line: BatchLine): Pick<ReceivedLine, 'receptionmass' | 'packnum'> {
  if (isRefused(line))
    return { receptionmass: '0', packnum: 0 }
  if (!hasBatches(line))
    return { receptionmass: line.receptionmass, packnum: line.packnum }
  const acceptedBatches = line.wasteChildren.filter(isBatchAccepted)
  return {
    receptionmass: add(...acceptedBatches.map(({ receiveNum }) => receiveNum).filter(isQuantity)),
    packnum: add(...acceptedBatches.map(({ packagenum }) => packagenum)),
  }
}

export const recordOf = (line: BatchLine): WasteLine => ({ ...line, ...receivedOf(line) })

interface CheckContext {
  manifest: Pick<Manifest, 'tranManifestType' | 'dataSource'>
  edition: Edition
  /** The operator's permit requires a test report for the waste. */
  needsReport?: boolean
  /** The user receives the waste for a remote warehouse. */
  isWarehouse?: boolean
}

/** Why a waste can't be received batch by batch: the first check that fails. */
export function problemOf(line: BatchLine, { manifest, edition, needsReport, isWarehouse }: CheckContext) {
  if (!line.receptionopinion)
    return '请选择接受意见'
  if (isRefused(line))
    return firstFailure(refusalChecks(line))
  const { receptionmass, packnum } = receivedOf(line)
  return firstFailure([
    ...line.wasteChildren.flatMap(batchChecks),
    [is(line.unit, 2) && !isWhole(receptionmass), '单位为桶，请输入整数!'],
    [Number(receptionmass || 0) === 0, '请填写接受量'],
    [!isQuantity(receptionmass), '接受量格式错误'],
    [!line.disposaltype, '请选择利用处置方式'],
    [!line.facilityid && !isWarehouse, '请选择利用处置设施'],
    [edition === AppType.DUNMAR && !line.storagelocation, '请选择贮存库位'],
    [!!needsReport && !line.reportName, '请选择入厂管理'],
    [!line.packtype, '请选择包装类型'],
    [Number(packnum || 0) === 0 && needsPackageCount(line), '请输入包装数量'],
    [!hasBatches(line) && !isWhole(packnum), '请输入正确的包装数量'],
    [!line.selfwastename, '请输入废物简称'],
  ]) ?? (hasTolerance(edition) ? lineToleranceProblem(line, manifest) : undefined)
}

function batchChecks(batch: Batch): Checks {
  return [
    [!isQuantity(batch.receiveNum), '接受量格式错误'],
    [isBatchAccepted(batch) && Number(batch.receiveNum) === 0, '请填写每一个选择接收的批次的接收量'],
    [!isLabelled(batch) && !isWhole(batch.packagenum), '包装数量格式错误'],
  ]
}

/** Ordinary waste from the province is checked batch by batch, with 0 received for a refused one, so it can only be refused as a whole. Other waste is checked only in total. */
function lineToleranceProblem(line: BatchLine, { tranManifestType, dataSource }: CheckContext['manifest']) {
  if (!is(tranManifestType, 1) || !is(dataSource, 0, 3) || !hasBatches(line))
    return toleranceProblem(line.outnum, receivedOf(line).receptionmass)
  return line.wasteChildren
    .map(({ outNumber, receiveNum }) => toleranceProblem(outNumber, receiveNum))
    .find(Boolean)
}
