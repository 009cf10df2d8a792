import type { Facts } from '../../../ui/card/facts'

type Line = Record<string, string>

/** The units in operators' reports by their codes. */
export const units: Record<string, string> = { C: '桶', T: '吨', L: '升', M: '立方米' }

/** Screens differ in the unit that they show for any other code. */
export const unitOf = ({ measureunit }: Line, otherUnit = '桶') => units[measureunit] ?? otherUnit

export const unit: Facts<Line>[number] = ['计量单位', line => unitOf(line)]
