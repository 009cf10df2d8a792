import type { Approval, CrossProvinceRequest, RequestedWaste } from '../../records/crossProvinceRequest'
import type { Facts } from '../../ui/card/facts'
import { withUnit } from '../../records/quantities'
import { $webhttp, path } from '../../shell/http'
import { busy, popup } from '../../shell/layers'
import { open } from '../../shell/router'

export interface RequestDetail {
  tranplan: CrossProvinceRequest | null
  wasteList: RequestedWaste[]
}

export const requestDetail = (pkId: string) => $webhttp.get<RequestDetail | null>(path`/tBasManageDiscuss/getDiscussInfo/${pkId}`)

type WasteFact = Facts<RequestedWaste>[number]

/** How much of a waste the producer asked for, and to how much of it the receiving province agreed. */
export const requestedQuantity: WasteFact = ['拟转移数量', ({ oldOutNum, unit }) => withUnit(oldOutNum, unit)]
export const agreedQuantity: WasteFact = ['同意转移数量', ({ agreeOutNum, unit }) => withUnit(agreeOutNum, unit)]

/** The review steps that a request has taken so far. */
export async function historyOf(discussId: string) {
  return await $webhttp.post<Approval[] | null>('/tManageTranplanApproval/list', { discussId }) ?? []
}

/** Saves a review step, and returns to the list of its stage. */
export async function saveApproval(record: object, planStatus: string) {
  await busy('提交中...', $webhttp.save('/tManageTranplanApproval/save', record, { refusalTitle: '提交失败' }))
  await popup('提交成功')
  open('tranplan', { planStatus }, { replace: true })
}
