import type { Edition } from '../../records/editions'
import type { TransferPlan } from '../../records/plan'
import type { Place } from '../list/pagedList'
import { computed, reactive } from 'vue'
import { pagedList } from '../list/pagedList'

/** What can be filled from: the plans inside the province, and after them the approved requests to cross its border. */
export function offers({ isBattery }: { isBattery: boolean }) {
  const plans = pagedList<TransferPlan>('/tManageTranplan/tranPlan', () => ({ begintime: '', endtime: '', planStatus: '7', planType: isBattery ? '3' : '1', tranType: '1' }))
  const requests = pagedList<TransferPlan>('/tBasManageDiscuss/transProvince', () => ({ planType: '1' }))
  const current = computed(() => plans.state === 'complete' ? requests : plans)
  return reactive({
    rows: computed(() => [...plans.rows, ...requests.rows.map(row => ({ ...row, tranType: '2' }))]),
    state: computed(() => current.value.state),
    more: () => current.value.more(),
    refresh: (place?: Place) => Promise.all([plans.refresh(place), requests.refresh(place)]),
  })
}

/** Why nothing can be filled from a plan; nothing when it can. */
export function obstaclesOf({ surplus, managerplanId }: Pick<TransferPlan, 'surplus' | 'managerplanId'>, edition: Edition) {
  const obstacles: [boolean, string][] = [
    [Number.parseFloat(String(surplus)) === 0, '已全部填领'],
    [!managerplanId && edition !== 'ostrel', '管理计划待上报'],
  ]
  return obstacles.filter(([applies]) => applies).map(([, text]) => text)
}
