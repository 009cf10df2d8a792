import type { reviewRights } from '../../records/crossProvinceRequest'
import type { Screens } from '../../shell/router'

/** A list of requests, with its filter and the review step that it offers. */
interface RequestList {
  title: string
  path: string
  fields: Record<string, string>
  review?: { label: string, opens: keyof Screens, right: keyof ReturnType<typeof reviewRights> }
}

const producerSide = '/tBasManageDiscuss/approval'
const operatorSide = '/tBasManageDiscuss/discuss'

export const requestLists: Record<string, RequestList> = {
  1: {
    title: '跨省转移待审查',
    path: producerSide,
    fields: { planStatus: '1' },
    review: { label: '审查', opens: 'toTranplanCheck', right: 'isOperate' },
  },
  2: {
    title: '跨省商请待确认',
    path: producerSide,
    fields: { queryScope: 'discuss', queryFlag: 'transProvince' },
    review: { label: '确认', opens: 'tranplanInfoConfirm', right: 'isOperate' },
  },
  3: {
    title: '跨省商请待回复',
    path: operatorSide,
    fields: { planStatus: '3', queryFlag: 'transProvince' },
    review: { label: '回复', opens: 'toTranlanReply', right: 'isReply' },
  },
  4: { title: '全部商请', path: producerSide, fields: { transQuery: 'out' } },
}

const unfiltered: RequestList = { title: '商请管理', path: producerSide, fields: {} }

/** An enterprise sees its own requests, whatever list it opens. */
export function requestListOf(planStatus: string | null, isEnterprise: boolean): RequestList {
  const list = requestLists[planStatus ?? ''] ?? unfiltered
  return isEnterprise
    ? { ...list, path: '/tBasManageDiscuss', fields: { ...list.fields, queryFlag: 'transProvince', transQuery: 'out' } }
    : list
}
