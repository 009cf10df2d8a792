import { message, toast } from '../../../shell/layers'

/** How one kind of record is approved or refused. */
export interface Decision {
  /** The labels of the two fields, and their names in the request. */
  labels: [result: string, opinion: string]
  sentAs: [result: string, opinion: string]
  /** The approval, then the refusal. */
  options: [approval: Option, refusal: Option]
  /** When an opinion is required. */
  explains: 'always' | 'refusal' | 'never'
  /** The messages for a missing result or opinion. Without them, only the server checks. */
  demands?: [result: string, opinion: string]
  /** Confirms that the decision was saved. */
  tell: () => unknown
  /** The opinion field is shown only for a refusal. */
  asksRefusalOnly?: boolean
}

interface Option {
  code: string
  value: string
}

const notice = (text: string) => () => void toast(text)
const answer = (text: string) => () => message(text)

function options(approval: string, approved: string, refusal: string, refused: string): Decision['options'] {
  return [{ code: approved, value: approval }, { code: refused, value: refusal }]
}

const approval = ['approvalResult', 'approvalOpinion'] satisfies Decision['sentAs']
const audit = ['auditResult', 'auditRemark'] satisfies Decision['sentAs']
const audited = ['审核结果', '审核意见'] satisfies Decision['labels']
const demands = ['请选择审核结果！', '请输入审核意见！'] satisfies Decision['demands']

const report: Decision = { labels: audited, sentAs: audit, options: options('通过', '1', '不通过', '2'), explains: 'refusal', demands, tell: notice('审核成功') }
const transport: Decision = {
  labels: ['校核结果', '校核意见'],
  sentAs: approval,
  options: options('校核通过', '3', '不通过', '2'),
  explains: 'always',
  demands: ['请选择校核结果!', '请输入校核意见!'],
  tell: answer('校核成功!'),
}
const plan: Decision = { labels: audited, sentAs: approval, options: options('通过', '2', '不通过', '3'), explains: 'always', demands, tell: notice('审核成功') }

/** The decisions by the screen on which they are made. */
export const decisions = {
  ManagePlanCheck: plan,
  checkCerbase: { ...plan, labels: ['校对结果', '校对意见'], explains: 'refusal', tell: notice('校核成功') },
  tBasApplyResult: { ...plan, explains: 'refusal', demands: ['请选择审核结果!', '审核不通过时，请填写审核意见！'], tell: answer('审核成功!') },
  wasteReportCheck: { ...report, sentAs: ['auditType', 'auditRemark'], options: options('审核通过', '1', '审核不通过', '2'), tell: notice('保存成功') },
  checkBussReport: { ...report, tell: notice('保存成功') },
  checkBLBussReport: report,
  tBasYearCerBaseApply: { ...report, explains: 'never', tell: answer('审核成功!') },
  industryApply: { ...report, explains: 'never', tell: answer('审核成功!') },
  wasteReportChange: {
    labels: ['审查意见', '驳回原因'],
    sentAs: ['auditStatus', 'auditRemark'],
    options: options('同意', '1', '驳回', '2'),
    explains: 'never',
    tell: notice('保存成功'),
    asksRefusalOnly: true,
  },
  transportEnterInfo: transport,
  checkDriver: transport,
  checkCar: transport,
  checkEscort: transport,
  checkTrail: transport,
} satisfies Record<string, Decision>
