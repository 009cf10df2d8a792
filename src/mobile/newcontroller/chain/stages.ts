import type { Code } from '../../../records/codes'
import { CircleCheckBig, FilePen, Flag, Navigation, PackageCheck, Truck } from '@lucide/vue'
import { is } from '../../../records/codes'

/** The stages of a manifest, in order. The index of a stage is its `appflag`. */
export const stages = [
  { field: 'tiandan', name: '联单填写', title: '【产废单位】联单填写完成', icon: FilePen },
  { field: 'cheliangdaoda', name: '车辆到达', title: '【运输单位】车辆已经到达', icon: Truck },
  { field: 'zhuangche', name: '装车完成', title: '【产废单位】进行装车，现场拍照确认', icon: PackageCheck },
  { field: 'kaishiyunshu', name: '开始运输', title: '【运输单位】装车完成，发往经营单位', icon: Navigation },
  { field: 'jieshuyunshu', name: '结束运输', title: '【运输单位】车辆到达经营单位，结束运输', icon: Flag },
  { field: 'jieshou', name: '接收办结', title: '【经营单位】此单已办结', icon: CircleCheckBig },
]

/** When each stage was reached, by its field. */
export type StageTimes = Record<string, string>

/** A stage that a manifest has reached; in lists the current one comes first. */
export interface ReachedStage {
  appflag: string
  sjc: string
}

const pending = '待处理'

/** The index of a stage in `stages`; -1 if there is none. */
export const stageIndex = (appflag: unknown) => stages.findIndex((_, place) => is(appflag, place))

export function stageTimes(reached: ReachedStage[]): StageTimes {
  const current = stageIndex(reached[0]?.appflag)
  return Object.fromEntries(stages.map(({ field }, stage) => [field, reached[current - stage]?.sjc || pending]))
}

/** The stages as steps of the timeline. */
export function stageSteps(appflag: Code, times: StageTimes) {
  const current = stageIndex(appflag)
  return stages.map(({ field, name, icon }, stage) => ({
    icon,
    title: name,
    time: times[field] ?? pending,
    isCurrent: stage === current,
    isAhead: stage > current,
  }))
}
