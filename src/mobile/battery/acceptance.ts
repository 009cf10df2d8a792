import type { BatteryLine, TransferBatch } from '../../records/battery'
import { firstFailure } from '../../records/checks'
import { isQuantity, isWhole } from '../../records/quantities'

/** Why a batch can't be accepted, apart from errors in its lines. */
export function problemOf({ pkId, licenseNo, userName, pointName }: Partial<TransferBatch>, lines: BatteryLine[]) {
  return firstFailure([
    [!licenseNo, '请选择许可证编号'],
    [!userName, '接收人员名称默认为当前账户名称，可修改不可为空!'],
    [!pkId && !pointName, '请选择来源网点名称!'],
    [!lines.length, '请至少填写一条电池信息!'],
  ])
}

const requiredFields: [keyof BatteryLine, isValid: (value: unknown) => boolean, text: string][] = [
  ['batteryBand', Boolean, '请选择电池品牌!'],
  ['batteryCode', Boolean, '请填写电池型号!'],
  ['batteryWeight', isQuantity, '请填写电池重量!'],
  ['batteryNumber', isWhole, '请填写电池数量!'],
  ['batteryType', Boolean, '请选择产品类别!'],
  ['batteryCategory', Boolean, '请选择产品分类!'],
  ['batterySuorce', Boolean, '请填写来源!'],
]

/** The first error and the index of its line. Each field is checked in all lines before the next field. */
export function firstInvalidLine(lines: BatteryLine[]) {
  for (const [field, isValid, text] of requiredFields) {
    const index = lines.findIndex(line => !isValid(line[field]))
    if (index >= 0)
      return { text, index }
  }
}
