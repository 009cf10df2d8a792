import type { Facts } from '../../../ui/facts'

type Line = Record<string, string>

export const unit: Facts<Line>[number] = ['计量单位', ({ measureunit }) => measureunit === 'T' ? '吨' : '桶']
