import type { Facts } from '../../../ui/card/facts'

type Line = Record<string, string>

export const unitOf = ({ measureunit }: Line) => measureunit === 'T' ? '吨' : '桶'

export const unit: Facts<Line>[number] = ['计量单位', unitOf]
