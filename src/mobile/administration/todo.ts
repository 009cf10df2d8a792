import type { Params, Screens } from '../../shell/router'

/** How many records wait for a regulator. Counters without any records may be missing. */
export type Counters = Partial<Record<Counter, number>>

type Counter
  = | 'transferAnswerCount' | 'transferApprovedCount' | 'transferConfirmCount' | 'productReportApprovalCount' | 'manageReportApprovalCount'
    | 'medicalReportApprovalCount' | 'industryReportApprovalCount' | 'managePlanApprovalCount' | 'count'

type TodoItem = [label: string, counter: Counter, opens: keyof Screens, params?: Params]

const reports: TodoItem[] = [
  ['产废年报审批', 'productReportApprovalCount', 'tBasYearHgenReport'],
  ['经营年报审批', 'manageReportApprovalCount', 'tBasYearCerReport'],
  ['医废年报审批', 'medicalReportApprovalCount', 'tBasYearMedicalReport'],
  ['一般固废年报审批', 'industryReportApprovalCount', 'industryReport'],
]

/** The to-do items by the user's level: province, city, county. */
export const todoByLevel: Record<string, TodoItem[] | undefined> = {
  1: [
    ['跨省商请待回复', 'transferAnswerCount', 'tranplan', { planStatus: '3' }],
    ['经营年报审批', 'manageReportApprovalCount', 'tBasYearCerReport'],
    ['运输单位校核', 'count', 'transportReview'],
  ],
  2: [
    ['跨省转移待审查', 'transferApprovedCount', 'tranplan', { planStatus: '1' }],
    ['跨省商请待确认', 'transferConfirmCount', 'tranplan', { planStatus: '2' }],
    ...reports,
  ],
  3: [...reports, ['管理计划待审核', 'managePlanApprovalCount', 'ManagePlanQuery']],
}
