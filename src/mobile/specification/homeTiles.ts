import type { Destination } from '../../shell/router'
import { is } from '../../records/codes'

type HomeTile = Destination & {
  label: string
  note: string
  badge?: 'reminders'
}

const enterprises = { label: '企业评估', note: '企业基础信息填报、规范化评估信息填报' }
const problems: HomeTile = { label: '问题追踪', note: '全程跟踪、查询整改进度', opens: 'businessStandProblemModel' }
const reminders: HomeTile = { label: '待办提醒', note: '评估审核、进度跟踪提醒', opens: 'applyRemindIndex', badge: 'reminders' }

/** The home tiles of an enterprise or an authority. Only authorities above the county level push tasks down. */
export function homeTiles({ type, homeAddress = '' }: { type: string, homeAddress?: string }): HomeTile[] {
  if (!is(type, 1)) {
    return [
      { ...enterprises, opens: 'businessEstimate' },
      { label: '一企一档', note: '查询企业完整的档案信息', opens: 'enterpriseIndex' },
      problems,
    ]
  }
  const pushes: HomeTile[] = homeAddress.endsWith('00') ? [{ label: '任务推送', note: '向下级推送重点检查任务', opens: 'taskPushIndex' }] : []
  return [
    { ...enterprises, opens: 'businessFirstEstimate' },
    { label: '部门评估', note: '部门自评、下级信息填报', opens: 'departmentEstimate' },
    { label: '自利用处置专项', note: '自利用处置专项', opens: 'specialMeasuresIndex' },
    problems,
    ...pushes,
    { label: '一企一档', note: '查询企业完整档案信息', opens: 'enterpriseIndex' },
    reminders,
  ]
}
