import type { RequestedWaste } from '../../../records/crossProvinceRequest'
import { firstFailure } from '../../../records/checks'
import { is } from '../../../records/codes'
import { isQuantity, isWhole } from '../../../records/quantities'

const passOptions = [
  { code: '1', value: '通过' },
  { code: '2', value: '不通过' },
]

/** The possible results of each review step. */
export const results = {
  check: passOptions,
  reply: [
    { code: '1', value: '同意' },
    { code: '2', value: '部分同意' },
    { code: '3', value: '不同意' },
  ],
  confirmation: passOptions,
}

export const isPartial = (result: string) => is(result, 2)

/** The quantity that the receiving province agrees to: all that was requested, a part of it, or none. */
export function agreedQuantityOf({ oldOutNum, agreeOutNum }: Pick<RequestedWaste, 'oldOutNum' | 'agreeOutNum'>, result: string) {
  return { 2: agreeOutNum, 3: '0' }[result] ?? oldOutNum
}

type Reply = Record<'approvalResult' | 'discussFile', string>

/** The errors in a reply, for each section of its form: first the answer, then each waste. */
export function problemsOf({ approvalResult, discussFile }: Reply, wastes: RequestedWaste[]) {
  const replyProblem = firstFailure([
    [!approvalResult, '请选择审查结果'],
    [!is(approvalResult, 3) && !discussFile, '请上传商请函附件'],
  ])
  return [replyProblem, ...isPartial(approvalResult) ? wastes.map(agreedProblem) : []]
}

function agreedProblem({ agreeOutNum, oldOutNum, unit }: RequestedWaste) {
  return firstFailure([
    [!isQuantity(agreeOutNum), '请填写同意转移数量'],
    [is(unit, 2) && !isWhole(agreeOutNum), '单位为桶,请输入整数!'],
    [Number(agreeOutNum) > Number(oldOutNum), '同意转移数量大于申请的数量'],
  ])
}
