import { message, toast } from '../../../shell/layers'

/** How one kind of record is approved or refused. */
export interface Decision {
  /** The labels of the two fields, and their names in the request. */
  labels: [result: string, opinion: string]
  sentAs: [result: string, opinion: string]
  options: [approval: Option, refusal: Option]
  opinionRequired: 'always' | 'refusal' | 'never'
  /** The messages for a missing result or opinion. Without them, only the server checks. */
  requiredMessages?: [result: string, opinion: string]
  notifySaved: () => unknown
  /** The opinion field is shown only for a refusal. */
  isOpinionForRefusalOnly?: boolean
}

interface Option {
  code: string
  value: string
}

const withToast = (text: string) => () => void toast(text)
const withMessage = (text: string) => () => message(text)

function options(approval: string, approved: string, refusal: string, refused: string): Decision['options'] {
  return [{ code: approved, value: approval }, { code: refused, value: refusal }]
}

const approvalFields = ['approvalResult', 'approvalOpinion'] satisfies Decision['sentAs']
const auditFields = ['auditResult', 'auditRemark'] satisfies Decision['sentAs']
const auditLabels = ['审核结果', '审核意见'] satisfies Decision['labels']
const requiredMessages = ['请选择审核结果！', '请输入审核意见！'] satisfies Decision['requiredMessages']

const report: Decision = { labels: auditLabels, sentAs: auditFields, options: options('通过', '1', '不通过', '2'), opinionRequired: 'refusal', requiredMessages, notifySaved: withToast('审核成功') }
const transport: Decision = {
  labels: ['校核结果', '校核意见'],
  sentAs: approvalFields,
  options: options('校核通过', '3', '不通过', '2'),
  opinionRequired: 'always',
  requiredMessages: ['请选择校核结果!', '请输入校核意见!'],
  notifySaved: withMessage('校核成功!'),
}
const plan: Decision = { labels: auditLabels, sentAs: approvalFields, options: options('通过', '2', '不通过', '3'), opinionRequired: 'always', requiredMessages, notifySaved: withToast('审核成功') }

/** The decisions by the screen on which they are made. */
export const decisions = {
  ManagePlanCheck: plan,
  checkCerbase: { ...plan, labels: ['校对结果', '校对意见'], opinionRequired: 'refusal', notifySaved: withToast('校核成功') },
  tBasApplyResult: { ...plan, opinionRequired: 'refusal', requiredMessages: ['请选择审核结果!', '审核不通过时，请填写审核意见！'], notifySaved: withMessage('审核成功!') },
  wasteReportCheck: { ...report, sentAs: ['auditType', 'auditRemark'], options: options('审核通过', '1', '审核不通过', '2'), notifySaved: withToast('保存成功') },
  checkBussReport: { ...report, notifySaved: withToast('保存成功') },
  checkBLBussReport: report,
  tBasYearCerBaseApply: { ...report, opinionRequired: 'never', notifySaved: withMessage('审核成功!') },
  industryApply: { ...report, opinionRequired: 'never', notifySaved: withMessage('审核成功!') },
  wasteReportChange: {
    labels: ['审查意见', '驳回原因'],
    sentAs: ['auditStatus', 'auditRemark'],
    options: options('同意', '1', '驳回', '2'),
    opinionRequired: 'never',
    notifySaved: withToast('保存成功'),
    isOpinionForRefusalOnly: true,
  },
  transportEnterInfo: transport,
  checkDriver: transport,
  checkCar: transport,
  checkEscort: transport,
  checkTrail: transport,
} satisfies Record<string, Decision>
