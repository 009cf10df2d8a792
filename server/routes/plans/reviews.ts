import type { Approval } from '../../../src/records/crossProvinceRequest'
import type { Call, RouteGroup } from '../../api'
import type { Database } from '../../db'
import type { CrossProvinceRequest, RequestedWaste } from './requests'
import dayjs from 'dayjs'
import { reviewRights } from '../../../src/records/crossProvinceRequest'
import { dateTimePattern, now } from '../../../src/records/dates'
import { refuse } from '../../api'
import { isWithin } from '../../areas'
import { newId, table } from '../../db'
import { enterpriseOf } from '../../people'
import { matches } from '../../rows'
import { reviewCountyCodes } from '../../settings'
import { checkTransferQuantity } from './requestFiling'
import { requests, requestSeed, requestWastes } from './requests'

interface StoredApproval extends Approval {
  discussId: string
  discussFile?: string
}

/** The stages that a request has passed, by its present stage, each with the number of days after the filing. */
const stages: Record<string, [stage: string, days: number][]> = {
  3: [['3', 2]],
  5: [['3', 2], ['5', 5]],
  6: [['6', 2]],
  7: [['3', 2], ['5', 5], ['7', 7]],
}

const approvals = table((db): StoredApproval[] => requestSeed(db).flatMap(({ pkId, planNo, planStatus, discussStratTime }) =>
  (stages[planStatus] ?? []).map(([approvalResult, days]) => ({
    pkId: `${pkId}${approvalResult}`,
    discussId: pkId,
    planNo,
    approvalResult,
    approvalOpinion: approvalResult === '6' ? '接受单位的经营许可证不含该类废物' : '同意',
    createDate: dayjs(discussStratTime).add(days, 'day').format(dateTimePattern),
  }))))

/** When the receiving province answered a request. */
export function repliedAt(db: Database, { pkId }: Pick<CrossProvinceRequest, 'pkId'>) {
  return approvals(db).filter(({ discussId, approvalResult }) => discussId === pkId && ['4', '5'].includes(approvalResult)).at(-1)?.createDate
}

interface Review {
  /** The stage at which a request waits for it. */
  from: string
  /** The stage to which each result leads. */
  results: Record<string, string>
  right: 'isOperate' | 'isReply'
}

/** By `approvalFlag`: check, reply and confirmation. */
const reviews: Record<string, Review> = {
  1: { from: '1', results: { 1: '3', 2: '6' }, right: 'isOperate' },
  2: { from: '3', results: { 1: '5', 2: '5', 3: '4' }, right: 'isReply' },
  3: { from: '5', results: { 1: '7', 2: '6' }, right: 'isOperate' },
}

const areaOf = ({ db, account }: Call) => enterpriseOf(db, account.enterprise)!.area

const comesFrom = ({ countyCode }: CrossProvinceRequest, area: string) => isWithin(countyCode, area)

/** Incoming requests concern the authority's whole province, not just its own area. */
const goesTo = ({ manageCountyCode }: CrossProvinceRequest, area: string) => isWithin(manageCountyCode, `${area.slice(0, 2)}0000`)

function requestNamed({ db }: Call, key: unknown) {
  return requests(db).find(({ pkId }) => pkId === key) ?? refuse('没有找到该商请')
}

function visibleRequest(call: Call, key: unknown) {
  const { account } = call
  const request = requestNamed(call, key)
  const isVisible = account.authority
    ? [comesFrom, goesTo].some(concerns => concerns(request, areaOf(call)))
    : [request.enterId, request.manageEnterId].includes(account.enterprise)
  return isVisible ? request : refuse('没有权限查看该商请')
}

const wastesOf = (db: Database, request: CrossProvinceRequest) => requestWastes(db).filter(({ planNo }) => planNo === request.planNo)

function requestList(isListed: (request: CrossProvinceRequest, call: Call) => boolean) {
  return (call: Call) => requests(call.db)
    .filter(request => isListed(request, call) && matches(request, call.body, 'resPlanNo', 'planNo', 'unitName', 'manageUnitName', 'planStatus'))
    .sort((a, b) => b.discussStratTime.localeCompare(a.discussStratTime))
}

const isToConfirm = ({ planStatus }: CrossProvinceRequest, { body }: Call) => body.queryScope !== 'discuss' || planStatus === reviews[3].from

const outgoingRequests = requestList((request, call) => !!call.account.authority && comesFrom(request, areaOf(call)) && isToConfirm(request, call))
const incomingRequests = requestList((request, call) => !!call.account.authority && goesTo(request, areaOf(call)))

/** How many requests each list of an authority offers for review. */
export function requestCounters(call: Call) {
  const count = (list: typeof incomingRequests, body: object) => list({ ...call, body }).length
  return {
    transferApprovedCount: count(outgoingRequests, { planStatus: '1' }),
    transferConfirmCount: count(outgoingRequests, { queryScope: 'discuss' }),
    transferAnswerCount: count(incomingRequests, { planStatus: '3' }),
  }
}

/** Takes the next review step of a request. The authority's area decides whether it may. */
function review(call: Call) {
  const { db, account, body } = call
  const request = requestNamed(call, body.discussId)
  const { from, results, right } = reviews[body.approvalFlag] ?? refuse('审核环节不正确')
  const area = areaOf(call)
  const rights = reviewRights({ edition: db.edition, userType: account.authority ? '1' : '0', homeAddress: area, reviewCountyCodes })
  if (!rights[right] || !(right === 'isReply' ? goesTo : comesFrom)(request, area))
    refuse('没有权限审核该商请')
  if (request.planStatus !== from)
    refuse('该商请已审核，请刷新后查看')
  const approvalResult = results[body.approvalResult] ?? refuse('请选择审查结果')
  if (right === 'isReply')
    agree(wastesOf(db, request), body)
  request.planStatus = approvalResult
  const { approvalOpinion, discussFile } = body
  approvals(db).push({ pkId: newId(), discussId: request.pkId, planNo: request.planNo, approvalResult, approvalOpinion, discussFile, createDate: now() })
}

/** Sets the agreed quantities: all that was requested, a part of it, or 0 after a refusal. */
function agree(wastes: RequestedWaste[], { approvalResult, wasteList = [] }: Call['body']) {
  const agreedQuantities = wastes.map((waste) => {
    const answer = wasteList.find(({ id }: RequestedWaste) => id === waste.id) ?? refuse('商请的废物信息不完整')
    const agreeOutNum = { 1: String(waste.oldOutNum), 2: String(answer.agreeOutNum) }[approvalResult as string] ?? '0'
    checkTransferQuantity(waste, agreeOutNum, waste.oldOutNum)
    return { agreeOutNum, outNum: agreeOutNum }
  })
  wastes.forEach((waste, index) => Object.assign(waste, agreedQuantities[index]))
}

export const reviewRoutes: RouteGroup = (business) => {
  business.list('/tBasManageDiscuss', requestList(({ enterId }, { account }) => enterId === account.enterprise))
  business.list('/tBasManageDiscuss/approval', outgoingRequests)
  business.list('/tBasManageDiscuss/discuss', incomingRequests)
  business.get('/tBasManageDiscuss/getDiscussInfo/:pkId', (call) => {
    const tranplan = visibleRequest(call, call.params.pkId)
    return { tranplan, wasteList: wastesOf(call.db, tranplan) }
  })

  business.post('/tManageTranplanApproval/save', review)
  business.post('/tManageTranplanApproval/list', (call) => {
    const { pkId } = visibleRequest(call, call.body.discussId)
    return approvals(call.db).filter(({ discussId }) => discussId === pkId)
  })
}
