import type { Facts } from '../../../ui/card/facts'
import { changeDateValue, timeText } from '../../../records/dates'
import { planStatus } from '../../../ui/plan/managementPlans'

type Step = Record<string, string | null>

interface HistoryProps {
  title?: string
  facts: Facts<Step>
  nameOf?: (step: Step) => string
}

/** What is shown for each step of a history, by kind of record. */
export const histories = {
  plan: {
    nameOf: ({ number }) => `审批记录${number ?? ''}`,
    facts: [
      ['审批结果', 'approvalResult', planStatus],
      ['审批人', 'approvalUsername'],
      ['审批意见', 'approvalOpinion'],
      ['审批时间', 'createDate', changeDateValue],
    ],
  },
  permit: {
    title: '审核记录',
    facts: [
      ['审核结果', 'approvalResult', 'licenseStatus'],
      ['审核人', 'approvalUserName'],
      ['审核时间', 'createDate', timeText],
      ['审核意见', 'approvalOpinion'],
    ],
  },
  transport: {
    title: '校核明细',
    facts: [
      ['校核时间', 'createTime', changeDateValue],
      ['校核人', 'examinePerson'],
      ['校核状态', 'approvalResult', 'yapprovelstatus'],
      ['说明', 'approvalOpinion'],
    ],
  },
} satisfies Record<string, HistoryProps>

/** The histories of yearly reports differ only in the names of their states. */
export function reportHistory(states: Facts<Step>[number][2], title = '审核记录'): HistoryProps {
  return {
    title,
    facts: [
      ['审核状态', 'auditStatus', states],
      ['审核人', 'checker'],
      ['审核时间', 'auditDate', changeDateValue],
      ['审核意见', 'auditRemark'],
    ],
  }
}
