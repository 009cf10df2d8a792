import type { LedgerEntry } from '../../records/ledger'
import { firstFailure } from '../../records/checks'
import { is } from '../../records/codes'
import { now, timeText } from '../../records/dates'
import { add, isQuantity, isWhole } from '../../records/quantities'
import { useSelection } from '../../ui/list/useSelection'

/** The chosen stock entries. They stay chosen during further searches, until the outbound is saved or the list is opened anew. */
export const chosenInStock = useSelection<LedgerEntry>(({ id }) => id)

/** Entries with the same waste code can have different names. */
export const namesOf = (entries: LedgerEntry[]) => [...new Set(entries.map(({ wastename }) => wastename))]

/** An entry that is taken out of storage in full, with its packages. */
export interface OutboundRow extends LedgerEntry {
  outNum: string | number
  packaging: string
  isCheck: boolean
}

/** Waste that a producer takes out of storage for self-disposal: the servers' `accountOutbound`. */
export interface Outbound {
  wasteResult: OutboundRow[]
  outtime: string
  outEndTime: string
  /** Id of the facility, its method and its code. */
  storage: string
  storagelocation: string
  facilityNo: string
  /** The handlers of transport, outbound and disposal. */
  transportPerson: string
  outPerson: string
  disposalPerson: string
}

export function newOutbound(entries: LedgerEntry[]): Outbound {
  const time = now()
  return {
    wasteResult: entries.map(entry => ({
      ...entry,
      outNum: entry.surplus,
      packaging: entry.packageType,
      packagenum: entry.packagenum ?? '',
      isCheck: true,
    })),
    outtime: time,
    outEndTime: time,
    storage: '',
    storagelocation: '',
    facilityNo: '',
    transportPerson: '',
    outPerson: '',
    disposalPerson: '',
  }
}

/** The record to send: "2" and "出库" mark a self-disposal. */
export function recordOf(outbound: Outbound) {
  return {
    ...outbound,
    weight: add(...outbound.wasteResult.map(({ outNum }) => outNum)),
    systemSource: 'APP',
    derectory: '2',
    formType: '出库',
  }
}

/** Why the outbound can't be saved: the first problem of the form itself, otherwise one for each faulty entry. */
export function problemsOf(outbound: Outbound, time = now()): string[] {
  const { wasteResult: rows, outtime, outEndTime } = outbound
  const problem = firstFailure([
    [!rows.length, '请选择要自处置出库的废物'],
    [!outbound.storage, '请选择利用处置设施'],
    [!outbound.storagelocation, '请选择利用处置方式'],
    [!outbound.transportPerson, '请输入运送部门经办人'],
    [!outbound.outPerson, '请输入出库部门经办人'],
    [!outbound.disposalPerson, '请输入自行利用/处置经办人'],
    [outtime > time, '处置开始时间应小于当前时间'],
    [outEndTime > time, '处置结束时间应小于当前时间'],
    [outtime >= outEndTime, '处置结束时间应大于处置开始时间'],
    [rows.some(({ intime }) => outtime < timeText(intime)), '处置开始时间应大于入库时间'],
  ])
  return problem ? [problem] : problemsOfRows(rows)
}

/** Checks the entries up to the first unselected one, which the user has to remove first. */
function problemsOfRows(rows: OutboundRow[]) {
  const firstUnselected = rows.findIndex(({ isCheck }) => !isCheck)
  const rowsToCheck = firstUnselected < 0 ? rows : rows.slice(0, firstUnselected)
  const problems = rowsToCheck.map(problemOfRow).filter(problem => problem !== undefined)
  return firstUnselected < 0 ? problems : [...problems, '请删除未选中的台账!']
}

function problemOfRow({ outNum, packagenum, packaging, surplus, unit }: OutboundRow) {
  return firstFailure([
    [String(outNum ?? '') === '', '请填写出库量'],
    [String(packagenum ?? '') === '', '请填写包装数量'],
    [!packaging, '请选择包装类型'],
    [Number(outNum) > Number(surplus) || Number(outNum) <= 0, '填写的出库量大于库存量'],
    [!isQuantity(outNum), '请输入正确的出库量'],
    [!isQuantity(packagenum), '请输入正确的包装数量'],
    [is(unit, 2) && !isWhole(Number(outNum)), '单位为桶,请输入整数!'],
  ])
}
