import type { Code } from '../../records/codes'
import type { Labelled, LabelRequirements, WasteLabel } from '../../records/labels'
import { watch } from 'vue'
import { is } from '../../records/codes'
import { labelProblem } from '../../records/labels'
import { unitName } from '../../records/quantities'
import { parseScannedCode } from '../../records/scannedCodes'
import { $webhttp } from '../../shell/http'
import { busy, message, toast } from '../../shell/layers'
import { refusalOf } from '../../shell/send'
import { useSelection } from '../list/useSelection'
import { unrefreshedList } from '../list/wholeList'
import { scan } from '../scan/scan'

interface Options<T> extends LabelRequirements {
  /** The ledger entries of one waste. */
  load: () => Promise<T[]>
  /** Ids of those that were chosen before. */
  selectedIds?: string[]
  /** Only entries in this unit can be chosen, because their quantities are added up. */
  unit?: Code
}

const mismatchMessage = '与所选择废物不一致，请确认联单中填领的废物信息'

/** Ledger entries that are chosen by tapping their cards or by scanning their labels. */
export function useLedgerSelection<T extends Labelled>({ load, selectedIds = [], unit, ...labelRequirements }: Options<T>) {
  const list = unrefreshedList(() => load().then(rows => select(rows, ({ xtbh }) => is(xtbh, ...selectedIds))))
  const chosen = useSelection<T>(({ xtbh }) => xtbh)
  const scanned = new Set<string>()
  const hasSameUnit = (row: T) => !unit || unitName(row.unit) === unitName(unit)

  /** Marks entries as chosen and scanned, and returns all rows with these on top. */
  function select(rows: T[], isSelected: (row: T) => boolean) {
    const selected = rows.filter(isSelected)
    selected.forEach((row) => {
      chosen.add(row)
      scanned.add(String(row.xtbh))
    })
    return [...selected, ...rows.filter(row => !selected.includes(row))]
  }

  /** After an entry is deselected, its label can be scanned again. */
  function toggle(row: T) {
    if (!chosen.has(row) && !hasSameUnit(row))
      return void message(mismatchMessage)
    chosen.toggle(row)
    if (!chosen.has(row))
      scanned.delete(String(row.xtbh))
  }

  async function toWasteScan() {
    const text = await scan()
    if (text)
      toast(await busy('加载中', selectByLabel(parseScannedCode(text)?.ewmwb)))
  }

  /** Waits until the list is loaded: the scan may be faster. */
  async function untilLoaded() {
    if (list.state === 'loading')
      await new Promise(resolve => watch(() => list.state, resolve, { once: true }))
  }

  /** Selects the entries that have this label, and returns the message for the user. */
  async function selectByLabel(ewmwb?: string) {
    if (list.state === 'failed')
      await list.loadMore()
    await untilLoaded()
    const [first] = list.rows
    const isListed = (row: T) => row.ewmwb === ewmwb
    if (!ewmwb || !first)
      return '扫码失败'
    const reply = await $webhttp.request<WasteLabel | null>('/tBasAccountQrcode/getWasteQrInfo', 'post', { ewmwb }, { quiet: true })
    const problem = reply.data ? labelProblem(reply.data, first, labelRequirements, scanned.has(String(reply.data.dataId))) : refusalOf(reply) || '扫码失败'
    if (problem || !list.rows.some(isListed))
      return problem || '扫码失败'
    if (!list.rows.filter(isListed).every(hasSameUnit))
      return `扫码失败！${mismatchMessage}`
    list.rows = select(list.rows, isListed)
    return '扫码成功'
  }

  return { list, chosen, toggle, toWasteScan }
}
