import type { BatteryLine } from '../../records/battery'
import type { Facts } from '../../ui/card/facts'
import { computed, reactive, ref } from 'vue'
import { sumOf } from '../../records/battery'
import { firstFailure } from '../../records/checks'
import { inUnit, isQuantity, isWhole } from '../../records/quantities'
import { $codehttp } from '../../shell/codes'
import { busy } from '../../shell/layers'

export const lineFacts: Facts<BatteryLine> = [
  ['品牌', 'batteryBand', 'batteryBand'],
  ['型号', 'batteryCode'],
  ['重量', 'batteryWeight', inUnit('kg/个')],
  ['数量', 'batteryNumber', inUnit('个')],
  ['入库量', 'batteryInbound', inUnit('吨')],
  ['产品类别', 'batteryType', 'batteryType'],
  ['分类', 'batteryCategory', 'cellType'],
  ['来源', 'batterySuorce'],
]

export const newLine = (): BatteryLine => ({ batteryBand: '', batteryCode: '', batteryWeight: '', batteryNumber: '', batteryInbound: 0, batteryType: '', batteryCategory: '', batterySuorce: '' })

/** Why a line can't be added. A typed "0" is accepted, but not the number 0, which a scanned label may contain. */
export function problemOf(line: BatteryLine) {
  return firstFailure([
    [!line.batteryBand, '请选择电池品牌'],
    [!line.batteryCode, '请输入电池型号'],
    [!isQuantity(line.batteryWeight), '电池重量只能填写最大小数位为6位的数值'],
    [line.batteryWeight === 0, '请输入电池重量'],
    [!isWhole(line.batteryNumber), '请输入正确的电池个数'],
    [line.batteryNumber === 0, '请输入电池个数'],
    [!line.batteryCategory, '请选择电池分类'],
    [!line.batterySuorce, '请输入来源'],
    [!line.batteryType, '请选择电池类型'],
  ])
}

const requiredFields = ['batteryBand', 'batteryCategory', 'batteryCode', 'batteryNumber', 'batterySuorce', 'batteryType', 'batteryWeight'] as const

/** Why a line of a stored batch can't be saved: the user has cleared a field. Fields that an older line never had may be missing. */
export function problemOfStored(line: BatteryLine) {
  return firstFailure([
    [requiredFields.some(field => line[field] === '') || Number(line.batteryInbound ?? Number.NaN) === 0, '电池信息不能为空'],
    [!isWhole(line.batteryNumber ?? 0), '电池个数须为整数'],
  ])
}

/**
 * The lines of a batch that is being edited, and their sum. Those of a stored batch are loaded first.
 * Until then nothing can be saved, because the new lines would replace the stored ones.
 */
export function batchLines(initialLines: BatteryLine[], loadStored?: () => Promise<BatteryLine[] | null>) {
  const lines = reactive(initialLines)
  const state = ref<'loading' | 'failed' | 'complete'>(loadStored ? 'loading' : 'complete')
  const removed: string[] = []

  async function load() {
    state.value = 'loading'
    try {
      lines.push(...await busy('加载中', loadStored!()) ?? [])
      state.value = 'complete'
    }
    finally {
      if (state.value === 'loading')
        state.value = 'failed'
    }
  }

  function remove(line: BatteryLine) {
    lines.splice(lines.indexOf(line), 1)
    if (line.pkId)
      removed.push(line.pkId)
  }

  // Updates the stored list of brands.
  $codehttp.getCode('batteryBand')
  if (loadStored)
    load()
  return reactive({ lines, state, removed, load, remove, sum: computed(() => sumOf(lines)) })
}
