import { firstFailure } from '../../../records/checks'
import { isQuantity } from '../../../records/quantities'

type Quantity = string | number | null | undefined

/** Why this quantity can't leave the stock of a collection point. What isn't known refuses nothing. */
export function problemOf(sjzyl: string, TransferWasteSYL: Quantity, TransferWasteResidualvol: Quantity) {
  return firstFailure([
    [!sjzyl || !isQuantity(sjzyl), '请填写实际转移量'],
    [(sjzyl.split('.')[1]?.length ?? 0) > 3, '实际转移量限制三位小数'],
    [['', 'null'].includes(String(TransferWasteSYL)), '入库量信息不全，无法进行填领'],
    [Number(sjzyl) > Number(TransferWasteResidualvol), '实际转移量超出转移计划剩余量，请重新修改转移计划剩余量'],
    [Number(sjzyl) > Number(TransferWasteSYL), '该危废库存剩余量不足'],
  ])
}
