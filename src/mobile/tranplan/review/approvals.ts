import type { Approval } from '../../../records/crossProvinceRequest'
import type { Facts } from '../../../ui/card/facts'
import { changeDateValue } from '../../../records/dates'

const stageNames = { 2: '未审批', 3: '审批通过，待商请', 4: '不同意', 5: '同意商请', 6: '未通过', 7: '通过' }

/** The title and the rows for the history of decisions about a request. */
export const approvalHistoryProps = {
  title: '审批记录',
  facts: [
    ['审批结果', 'approvalResult', stageNames],
    ['审批意见', ({ approvalOpinion }) => approvalOpinion || false],
    ['审批时间', 'createDate', changeDateValue],
    ['下一步', 'approvalResult', 'transPlanStatusNext'],
  ] satisfies Facts<Approval>,
}
