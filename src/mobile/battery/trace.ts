import type { Component } from 'vue'
import { Building2, PackageOpen, PackagePlus, Recycle, Truck, Warehouse } from '@lucide/vue'
import { changeDateValue } from '../../records/dates'

type Text = string | null

/** The history of a batch, as the servers return it. Only the first element of each list is used. */
export interface BatchProcess {
  inboundInfo: { creator: string, intime: string, wasteCode: string, wasteName: string, dangerouschar?: Text, batteriesNumber: string | number, inNum: string | number }
  outboundInfo?: { creator: string, createTime: string, transferDwmc: string } | null
  transferInboundInfo?: { creator: string, createTime: string, pointName: string } | null
  tranOutboundInfo?: Departure[] | null
  bussInaccountInfo?: Receipt[] | null
  bussOutaccountInfo?: Treatment[] | null
}

interface Departure { outtime: string, enterName: string }
interface Receipt { intime: string, jentername: string, junitname: string, facilityname?: Text }
interface Treatment { outtime: string, creator: string, facilityname?: Text }

interface Stage {
  icon: Component
  title: string
  time: string
  note?: Text
  /** The unit where the batch is from then on. */
  unit: string
}

const stageBuilders: ((process: BatchProcess) => Stage | undefined | null)[] = [
  ({ inboundInfo: { creator, intime } }) => ({ icon: PackagePlus, title: '网点入库', time: intime, note: creator, unit: creator }),
  ({ outboundInfo: sent }) => sent && { icon: PackageOpen, title: '网点出库', time: sent.createTime, note: sent.creator, unit: sent.transferDwmc },
  ({ transferInboundInfo: arrived }) => arrived && { icon: Warehouse, title: '转运点入库', time: changeDateValue(arrived.createTime), note: arrived.pointName, unit: arrived.creator },
  ({ tranOutboundInfo }) => tranOutboundInfo?.[0] && departureStage(tranOutboundInfo[0]),
  ({ bussInaccountInfo }) => bussInaccountInfo?.[0] && receiptStage(bussInaccountInfo[0]),
  ({ bussOutaccountInfo, bussInaccountInfo }) => bussOutaccountInfo?.[0] && treatmentStage(bussOutaccountInfo[0], bussInaccountInfo?.[0]),
]

const departureStage = ({ outtime, enterName }: Departure): Stage => ({ icon: Truck, title: '转运点出库', time: outtime, note: enterName, unit: enterName })

function receiptStage({ intime, jentername, facilityname, junitname }: Receipt): Stage {
  return { icon: Building2, title: `经营单位接收${jentername ?? ''}`, time: intime, note: facilityname, unit: junitname }
}

function treatmentStage({ outtime, creator, facilityname }: Treatment, receipt?: Receipt): Stage {
  return { icon: Recycle, title: `经营单位利用处置${creator ?? ''}`, time: outtime, note: facilityname, unit: receipt?.junitname ?? '' }
}

/** The stages that a batch has reached, up to the first missing one. */
export function stagesOf(process: BatchProcess): Stage[] {
  const stages = stageBuilders.map(build => build(process))
  const firstMissing = stages.findIndex(stage => !stage)
  return stages.slice(0, firstMissing < 0 ? undefined : firstMissing) as Stage[]
}
