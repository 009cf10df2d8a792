import type { User } from '../../shell/session'
import type { DescribedTile } from '../../ui/page/DescribedTiles.vue'
import { BellRing, ClipboardCheck, FolderSearch, Landmark, ListTodo, Recycle, Send } from '@lucide/vue'
import { is } from '../../records/codes'

const enterprises = { icon: ClipboardCheck, label: '企业评估', note: '企业基础信息填报、规范化评估信息填报' }
const problems: DescribedTile = { icon: ListTodo, label: '问题追踪', note: '全程跟踪、查询整改进度', opens: 'businessStandProblemModel' }
const taskPush: DescribedTile = { icon: Send, label: '任务推送', note: '向下级推送重点检查任务', opens: 'taskPushIndex' }

/** The home tiles of an enterprise or an authority. Only authorities above the county level push tasks down. */
export function homeTiles({ type, homeAddress = '' }: User, reminderCount?: number): DescribedTile[] {
  if (!is(type, 1)) {
    return [
      { ...enterprises, opens: 'businessEstimate' },
      { icon: FolderSearch, label: '一企一档', note: '查询企业完整的档案信息', opens: 'enterpriseIndex' },
      problems,
    ]
  }
  return [
    { ...enterprises, opens: 'businessFirstEstimate' },
    { icon: Landmark, label: '部门评估', note: '部门自评、下级信息填报', opens: 'departmentEstimate' },
    { icon: Recycle, label: '自利用处置专项', note: '自利用处置专项', opens: 'specialMeasuresIndex' },
    problems,
    ...homeAddress.endsWith('00') ? [taskPush] : [],
    { icon: FolderSearch, label: '一企一档', note: '查询企业完整档案信息', opens: 'enterpriseIndex' },
    { icon: BellRing, label: '待办提醒', note: '评估审核、进度跟踪提醒', opens: 'applyRemindIndex', badge: reminderCount },
  ]
}
