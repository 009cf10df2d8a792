import type { Manifest, WasteLine } from './manifest'
import type { PlanWaste, TransferPlan, TransportUnit } from './plan'
import { firstFailure } from './checks'
import { is } from './codes'
import { now } from './dates'
import { lineFields, planFields, transportFields } from './plan'
import { isWhole } from './quantities'

export function newManifest(plan: TransferPlan, dataSource: string): Partial<Manifest> {
  return { systemSource: 'APP', dataSource, ...planFields(plan) }
}

/** The wastes of a plan with a national number are referenced by the national platform's key, `pkId`. */
export function newLine({ id, pkId, ...waste }: PlanWaste, { resPlanNo }: TransferPlan): WasteLine {
  return {
    ...waste,
    ...lineFields(waste),
    isCheck: true,
    planwasteid: resPlanNo ? pkId : id,
    outnum: '',
    containertype: '',
    packagenumber: '',
  }
}

/** A waste that is added to a manifest at its hand-over. */
export function addedLine(waste: PlanWaste, manifest: Manifest): WasteLine {
  return {
    ...lineFields(waste),
    manifestId: manifest.id,
    paperno: manifest.paperno,
    createDate: now(),
    createId: manifest.enterid,
    creator: manifest.cunitname,
    planwasteid: is(manifest.tranManifestType, 2) ? waste.pkId : waste.id,
    waste: waste.waste,
    physical: waste.physical,
    unit: waste.unit,
  }
}

const modeOf = (unit?: TransportUnit) => String(unit?.isConduit ?? '')

/** Choosing a unit also sets the transport mode, where the plan fixes it. Choosing another unit resets that mode, but keeps one that the user chose. */
export function transportUnitAndMode(unit: TransportUnit, { isConduit: chosenMode }: Partial<Manifest> = {}, previousUnit?: TransportUnit): Partial<Manifest> {
  const mode = modeOf(unit) || (modeOf(previousUnit) === String(chosenMode ?? '') ? '' : chosenMode)
  return {
    manageTranUnitId: unit.tranEnterId,
    ...transportFields(unit),
    isConduit: mode,
    isGreen: mode,
  }
}

/** Why a manifest can't be filed, for each section of its form: the basic information, then each waste. */
export function problemsOf(manifest: Partial<Manifest>, lines: WasteLine[]) {
  return [transportProblem(manifest), ...lines.map(lineProblem)]
}

function transportProblem({ yenterid, isConduit }: Partial<Manifest>) {
  return firstFailure([
    [!yenterid, '请选择运输单位'],
    [!isConduit, '请选择运输方式'],
  ])
}

function lineProblem({ outnum, containertype, packagenumber, unit, surplusNumber }: WasteLine) {
  const quantity = Number(outnum)
  return firstFailure([
    [quantity === 0, '请选填写移出量'],
    [!containertype, '请选择包装类型'],
    [!packagenumber, '请填写包装数量'],
    [!isWhole(packagenumber), '包装数量请输入整数'],
    [is(unit, 2) && !isWhole(outnum), '单位为桶,请输入整数!'],
    [!(quantity > 0), '移出量不能为0!'],
    [quantity > Number(surplusNumber ?? Infinity), '移出量应小于计划剩余量!'],
  ])
}
