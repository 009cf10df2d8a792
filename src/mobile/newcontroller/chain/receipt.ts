import { firstFailure } from '../../../records/checks'
import { isQuantity } from '../../../records/quantities'

const refused = '1'

interface Receipt {
  jsl: string
  jszclyj?: string
  bz: string
}

/** Whoever refuses the waste has received none, and says why. */
export function receiptProblem({ jsl, jszclyj, bz }: Receipt) {
  return firstFailure([
    [jszclyj === refused && !bz.trim(), '存在重大差异，备注呢不能为空！'],
    [!isQuantity(jsl) && !(jszclyj === refused && !jsl), '请填写接收量'],
  ])
}
