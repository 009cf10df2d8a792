import type { CrossProvinceRequest } from '../../../records/crossProvinceRequest'
import type { PlanWaste, TransferPlan } from '../../../records/plan'
import dayjs from 'dayjs'
import { firstFailure } from '../../../records/checks'
import { is } from '../../../records/codes'
import { changeYearValue, now, timeText } from '../../../records/dates'
import { isQuantity, isWhole } from '../../../records/quantities'

export interface PlanDetail {
  tranplan: TransferPlan & { cfTyshxydm: string, manageExpiryDate: string }
  wasteList: PlanWaste[]
}

/** The documents that both provinces require, by the field for the file's id. */
export const documents = {
  uploadFile1: '《接受人提供的贮存、利用或处置危险废物方式的说明》',
  uploadFile2: '《危险废物接受人的危险废物经营许可证复印件》',
  uploadFile3: '《移出人与接受人签订的委托协议、意向或合同》',
  uploadFile4: '《危险废物移出地的地方性法规规定的其他材料》',
}

/** The documents of a stored request. */
export function documentsOf(request: CrossProvinceRequest) {
  return Object.entries(documents).flatMap(([field, fileName]) => {
    const id = request[field as keyof typeof documents]
    return id ? [{ id, fileName }] : []
  })
}

export function newApplication({ planBeginTime, planEndTime }: TransferPlan) {
  return {
    planBeginTime: changeYearValue(planBeginTime),
    planEndTime: changeYearValue(planEndTime),
    startPlace: '',
    endPlace: '',
    midProvince: '',
    uploadFile1: '',
    uploadFile2: '',
    uploadFile3: '',
    uploadFile4: '',
  }
}

type Application = ReturnType<typeof newApplication>

export const newLine = (waste: PlanWaste) => ({ ...waste, isCheck: true, packageType: '' })

type Line = ReturnType<typeof newLine>

export function problemOf(application: Application, wastes: Line[]) {
  return firstFailure([
    [!application.planBeginTime, '请选择转移开始时间'],
    [!application.planEndTime, '请选择转移结束时间'],
    [!application.startPlace, '请填写拟运输起点'],
    [!application.endPlace, '请填写拟运输终点'],
    [!application.midProvince, '请填写途径省份'],
    [wastes.some(({ packageType }) => !packageType), '请选择拟包装类型!'],
    [wastes.some(({ surplusNumber }) => !isQuantity(surplusNumber)), '请输入拟转移数量'],
    [wastes.some(({ unit, surplusNumber }) => is(unit, 2) && !isWhole(surplusNumber)), '单位为桶,请输入整数!'],
    ...Object.entries(documents).map(([field, name]): [boolean, string] => [!application[field as keyof typeof documents], `请上传${name}`]),
  ])
}

const dateOf = (day: string) => dayjs(day).toDate()

/** The request to be filed: the plan with its application, and each waste with the requested quantity. */
export function buildRequest(plan: TransferPlan & { outNum?: string }, application: Application, wastes: Line[], { cfTyshxydm, manageExpiryDate }: Pick<PlanDetail['tranplan'], 'cfTyshxydm' | 'manageExpiryDate'>) {
  return {
    tranplan: {
      ...plan,
      ...application,
      cfTyshxydm,
      // With the space after the date, as the server expects it.
      manageExpiryDate: timeText(manageExpiryDate).slice(0, 11),
      beginTime: dateOf(application.planBeginTime),
      endTime: dateOf(application.planEndTime),
      planStatus: '1',
      planType: '1',
      discussStratTime: now(),
      surplusNumber: plan.outNum,
      oldOutNum: plan.outNum,
    },
    wasteList: wastes.map(waste => ({ ...waste, oldOutNum: waste.surplusNumber, agreeOutNum: '0' })),
  }
}
