import type { Call, RouteGroup } from '../../api'
import type { Database } from '../../db'
import type { RequestedWaste } from './requests'
import dayjs from 'dayjs'
import { now } from '../../../src/records/dates'
import { isQuantity, isWhole } from '../../../src/records/quantities'
import { refuse } from '../../api'
import { newId } from '../../db'
import { barrels } from '../../rows'
import { enterpriseRegister } from '../accounts/enterpriseRegister'
import { permitOf } from './permits'
import { crossProvinceWastes, plans } from './plans'
import { canUsePlan } from './planUse'
import { isRejected, requestNumber, requests, requestWastes } from './requests'

/** The cross-province plan for which the user files a request. */
function planNamed(call: Call, number: unknown) {
  const { db } = call
  const plan = plans(db).find(({ planNo, tranType }) => planNo === number && tranType === '2')
  return plan && canUsePlan(call, plan) ? plan : refuse('没有找到该跨省转移计划')
}

function planDetail(call: Call) {
  const { db, params } = call
  const tranplan = planNamed(call, params.planNo)
  return {
    tranplan: {
      ...tranplan,
      cfTyshxydm: enterpriseRegister(db).find(({ qybh }) => qybh === tranplan.enterId)!.tyshxydm,
      manageExpiryDate: permitOf(db, tranplan.manageEnterId)!.validEndDate,
    },
    wasteList: crossProvinceWastes(db).filter(({ planNo }) => planNo === tranplan.planNo).map(waste => ({ ...waste, surplusNumber: waste.outNum })),
  }
}

const documentFields = ['uploadFile1', 'uploadFile2', 'uploadFile3', 'uploadFile4']

/** A refused request is filed anew under its old number. */
function fileRequest(call: Call) {
  const { db, body: { tranplan = {}, wasteList = [] } } = call
  const plan = planNamed(call, tranplan.planNo)
  const earlierRequest = requests(db).find(({ planNo }) => planNo === plan.planNo)
  if (earlierRequest && !isRejected(earlierRequest))
    refuse('该计划已提交商请，请勿重复提交')
  if (['startPlace', 'endPlace', 'midProvince', ...documentFields].some(field => !tranplan[field]))
    refuse('商请信息不完整')
  if (!(tranplan.planBeginTime <= tranplan.planEndTime))
    refuse('转移结束时间不能早于转移开始时间')
  const wastes: RequestedWaste[] = wasteList.map((line: RequestedWaste) => requestedWaste(db, plan.planNo, line))
  if (!wastes.length)
    refuse('请选择要转移出库的废物')

  const pkId = earlierRequest?.pkId ?? newId()
  const request = {
    ...tranplan,
    ...plan,
    planBeginTime: tranplan.planBeginTime,
    planEndTime: tranplan.planEndTime,
    pkId,
    resPlanNo: earlierRequest?.resPlanNo ?? requestNumber(plan, dayjs().year(), pkId),
    planStatus: '1',
    discussStratTime: now(),
  }
  replace(requests(db), ({ planNo }) => planNo === plan.planNo, [request])
  replace(requestWastes(db), ({ planNo }) => planNo === plan.planNo, wastes)
}

function replace<T>(rows: T[], isOld: (row: T) => boolean, newRows: T[]) {
  rows.splice(0, rows.length, ...newRows, ...rows.filter(row => !isOld(row)))
}

function requestedWaste(db: Database, plan: string, { id, packageType, surplusNumber }: RequestedWaste): RequestedWaste {
  const waste = crossProvinceWastes(db).find(waste => waste.planNo === plan && waste.id === id) ?? refuse('转移计划中没有该废物')
  if (!packageType)
    refuse('请选择拟包装类型!')
  checkTransferQuantity(waste, surplusNumber, waste.outNum)
  return { ...waste, packageType, surplusNumber, oldOutNum: surplusNumber, agreeOutNum: '0', outNum: '0' }
}

export function checkTransferQuantity({ wasteName, unit }: Pick<RequestedWaste, 'wasteName' | 'unit'>, quantity: unknown, max: unknown) {
  if (!isQuantity(quantity) || (unit === barrels && !isWhole(quantity)))
    refuse(`${wasteName}的转移数量格式不正确`)
  if (Number(quantity) > Number(max))
    refuse(`${wasteName}的转移数量不能大于${max}`)
}

export const requestFilingRoutes: RouteGroup = (business) => {
  business.get('/tManageTranplan/:planNo', planDetail)
  business.post('/tBasManageDiscuss/saveOrUpdateManageDiscuss', fileRequest)
}
