import type { Facts } from '../../../ui/card/facts'

type Line = Record<string, string>

/** The units in operators' reports by their codes. */
export const units: Record<string, string> = { C: '桶', T: '吨', L: '升', M: '立方米' }

/** Any other code stands for barrels, too. */
export const unitOf = ({ measureunit }: Line) => units[measureunit] ?? '桶'

export const unit: Facts<Line>[number] = ['计量单位', unitOf]
