import type { Facts } from '../../../ui/card/facts'
import { firstFailure } from '../../../records/checks'
import { now, timeText } from '../../../records/dates'
import { inUnit, isWhole } from '../../../records/quantities'
import { valueCode } from '../../../shell/codes'
import { $webhttp, path } from '../../../shell/http'

/** Batteries of one brand and model, in the format of the first generation of screens. */
export interface Battery {
  id?: string
  collectionTime: string
  batteryBand: string
  batteryCode: string
  /** Kilograms of one piece. */
  scale: string | number
  batteryNumber: string | number
  batteryType: string
  cellType: string
  source: string
  formType: string
  /** In tonnes, calculated by the server. */
  weight?: string | number
}

export interface Batch {
  id?: string
  intime: string
  batchnumber?: string
  wastename?: string
  wastecode?: string
  weight?: string | number
  batteriesnumber?: string | number
  /** "1": it can still be changed. */
  status?: string
}

export const newBattery = (): Battery => ({ collectionTime: now(), batteryBand: '', batteryCode: '', scale: '', batteryNumber: '', batteryType: '', cellType: '', source: '', formType: '' })

export const batteryFacts: Facts<Battery> = [
  ['收集日期', 'collectionTime', timeText],
  ['品牌', 'batteryBand', 'batteryBand'],
  ['型号', 'batteryCode'],
  ['重量', 'scale', inUnit('kg/个')],
  ['数量', 'batteryNumber', inUnit('个')],
  ['产品类别', 'batteryType', 'batteryType'],
  ['分类', 'cellType', 'cellType'],
  ['来源', 'source', (source: string) => valueCode('source', source) || source],
]

const isPositiveWhole = (quantity: unknown) => isWhole(quantity) && Number(quantity) > 0

export function problemOf(battery: Battery) {
  return firstFailure([
    [!battery.batteryBand, '请选择电池品牌'],
    [!battery.batteryCode, '请输入电池型号'],
    [!isPositiveWhole(battery.scale), '请输入正确的电池重量'],
    [!isPositiveWhole(battery.batteryNumber), '请输入正确的电池个数'],
    [!battery.batteryType, '请选择产废类别'],
    [!battery.cellType, '请选择产品分类'],
  ])
}

export function fetchBatch(id: string) {
  return $webhttp.get<{ gatherInbound: Batch, gatherInboundDelList: Battery[] | null }>(path`/gatherInbound/getGatherInboundInfo/${id}`)
}
