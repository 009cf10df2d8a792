import type { Manifest, WasteLine } from '../../../records/manifest'
import type { Facts, Line } from '../../../ui/card/facts'
import { is } from '../../../records/codes'
import { linesOf } from '../../../ui/card/facts'
import { receivedFacts, shippedFacts } from './wasteFacts'

export interface Step {
  /** The status that the manifest has from this step on. */
  status: number
  title: string
  time?: string
  details: Line[]
}

const detailsFrom = <T extends object>(record: T, ...facts: Facts<T>) => linesOf(record, facts, true)

/** The steps that a manifest has taken, newest first, with the details of the given waste. */
export function stepsOf(manifest: Manifest, waste = {} as WasteLine): Step[] {
  const { ytime, ltime } = manifest
  const steps: Step[] = [
    { status: 5, title: '经营单位办结', time: manifest.jtime, details: detailsFrom(waste, ...receivedFacts) },
    { status: 4, title: '司机结束运输', time: manifest.arrivetime, details: [] },
    { status: 3, title: '司机开始运输', time: manifest.starttime, details: [] },
    { status: 2, title: '产废单位转移出库', time: ltime, details: detailsFrom(waste, ...shippedFacts('实际移出')) },
    {
      status: 1,
      title: '运输单位派遣车辆',
      time: ytime || ltime,
      details: detailsFrom(manifest, ['姓名', 'drivername'], ['车牌号', 'platenumbe'], ['手机号', 'drivertel']),
    },
    {
      status: 0,
      title: '产废单位联单填领',
      time: manifest.createDate,
      details: [
        ...detailsFrom(manifest, ['产废单位', 'cunitname'], ['单位地址', 'cunitAddress']),
        ...detailsFrom(waste, ['废物俗称', 'wastename'], ['废物代码', 'wastecode'], ...shippedFacts('移出量')),
        ...detailsFrom(manifest, ['联单编号', 'paperno'], ['计划编号', 'planno'], ['联系人', 'clinkman'], ['联系人手机', 'cphone']),
      ],
    },
  ]
  // The status of a cancelled manifest doesn't tell how far it got, but the times of its steps do.
  const isTaken = is(manifest.status, 7)
    ? ({ time }: Step) => !!time
    : ({ status }: Step) => Number(manifest.status) >= status
  return steps.filter(isTaken)
}

export const hasSetOut = (manifest: Manifest) => stepsOf(manifest).some(({ status }) => status === 3)
