import type { Facts } from '../../../ui/card/facts'

type Line = Record<string, string>

export const unit: Facts<Line>[number] = ['计量单位', ({ measureunit }) => measureunit === 'T' ? '吨' : '桶']
