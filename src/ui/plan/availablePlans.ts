import type { Edition } from '../../records/editions'
import type { TransferPlan } from '../../records/plan'
import type { RowRange } from '../list/pagedList'
import { computed, reactive } from 'vue'
import { isAcrossProvinces } from '../../records/plan'
import { pagedList } from '../list/pagedList'

/** Merges two lists, with a page of each in turn. */
function interleave<T>(one: T[], other: T[]): T[] {
  return one.length + other.length ? [...one.slice(0, 5), ...other.slice(0, 5), ...interleave(one.slice(5), other.slice(5))] : []
}

/** What a manifest can be filled from: the plans inside the province, and the approved requests to cross its border. */
export function availablePlans({ isBattery }: { isBattery: boolean }) {
  const plans = pagedList<TransferPlan>('/tManageTranplan/tranPlan', () => ({ begintime: '', endtime: '', planStatus: '7', planType: isBattery ? '3' : '1', tranType: '1' }))
  const requests = pagedList<TransferPlan>('/tBasManageDiscuss/transProvince', () => ({ planType: '1' }))
  /** A page of requests follows each page of plans. If the requests can't be loaded, the plans continue without them. */
  const areRequestsNext = () => requests.rows.length < plans.rows.length && !['failed', 'complete'].includes(requests.state)
  const current = computed(() => plans.state === 'complete' || areRequestsNext() ? requests : plans)
  const rows = computed(() => interleave(plans.rows, requests.rows.map(row => ({ ...row, tranType: '2' }))))
  return reactive({
    rows,
    state: computed(() => current.value.state),
    loadMore: () => current.value.loadMore(),
    /** The range is converted into one for each of the two lists. */
    refresh([first, last]: RowRange = [0, 0]) {
      const [firstRequest, lastRequest] = [first, last].map(row => rows.value.slice(0, row).filter(isAcrossProvinces).length)
      return Promise.all([plans.refresh([first - firstRequest, last - lastRequest]), requests.refresh([firstRequest, lastRequest])])
    },
  })
}

/** The reasons why a manifest can't be filled from a plan; empty if it can. */
export function obstaclesOf({ surplus, managerplanId }: Pick<TransferPlan, 'surplus' | 'managerplanId'>, edition: Edition) {
  const obstacles: [boolean, string][] = [
    [Number.parseFloat(String(surplus)) === 0, '已全部填领'],
    [!managerplanId && edition !== 'ostrel', '管理计划待上报'],
  ]
  return obstacles.filter(([applies]) => applies).map(([, text]) => text)
}
