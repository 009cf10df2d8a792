import type { WasteLine } from '../../../records/manifest'
import type { Facts } from '../../../ui/card/facts'
import { is } from '../../../records/codes'
import { inUnit, withUnit } from '../../../records/quantities'

/** What leaves the producer. The quantity's label differs before and after the hand-over. */
export function shippedFacts(label: string): Facts<WasteLine> {
  return [
    [label, ({ outnum, unit }) => withUnit(outnum, unit)],
    ['包装类型', 'containertype', 'packageType'],
    ['包装个数', 'packagenumber', inUnit('个')],
  ]
}

/** What the operator recorded when receiving the waste. */
export const receivedFacts: Facts<WasteLine> = [
  ['处理意见', 'receptionopinion', 'clyj'],
  ['是否存在重大差异', 'discrepancies', (code: string) => is(code, 1) ? '否' : '是'],
  ['差异描述', 'differdescription'],
  ['接收目的', 'receptionaim', 'wymd'],
  ['接收量', ({ receptionmass, unit }) => withUnit(receptionmass, unit)],
  ['包装类型', 'packtype', 'packageType'],
  ['包装个数', 'packnum', inUnit('个')],
  ['利用处置方式', 'disposaltype', 'czlyfs'],
]
