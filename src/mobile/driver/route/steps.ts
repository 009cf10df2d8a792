import type { Manifest, WasteLine } from '../../../records/manifest'
import type { Facts } from './waste'
import { is } from '../../../records/manifest'
import { received, shipped } from './waste'

export interface Step {
  /** The status that the manifest has from this step on. */
  status: number
  tag: string
  time?: string
  facts: Facts
}

/** The steps that a manifest has taken, newest first, with what is told of its first waste. */
export function stepsOf(manifest: Manifest, waste = {} as WasteLine): Step[] {
  const { ytime, ltime } = manifest
  const steps: Step[] = [
    { status: 5, tag: '经营单位办结', time: manifest.jtime, facts: received(waste) },
    { status: 4, tag: '司机结束运输', time: manifest.arrivetime, facts: [] },
    { status: 3, tag: '司机开始运输', time: manifest.starttime, facts: [] },
    { status: 2, tag: '产废单位转移出库', time: ltime, facts: shipped(waste, '实际移出') },
    {
      status: 1,
      tag: '运输单位派遣车辆',
      time: ytime || ltime,
      facts: [['姓名', manifest.drivername], ['车牌号', manifest.platenumbe], ['手机号', manifest.drivertel]],
    },
    {
      status: 0,
      tag: '产废单位联单填领',
      time: manifest.createDate,
      facts: [
        ['产废单位', manifest.cunitname],
        ['单位地址', manifest.cunitAddress],
        ['废物俗称', waste.wastename],
        ['废物代码', waste.wastecode],
        ...shipped(waste, '移出量'),
        ['联单编号', manifest.paperno],
        ['计划编号', manifest.planno],
        ['联系人', manifest.clinkman],
        ['联系人手机', manifest.cphone as string],
      ],
    },
  ]
  // A cancelled manifest has gone no further than its times.
  const isTaken = is(manifest.status, 7)
    ? ({ time }: Step) => !!time
    : ({ status }: Step) => Number(manifest.status) >= status
  return steps.filter(isTaken)
}
