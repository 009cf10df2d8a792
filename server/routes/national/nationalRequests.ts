import type { Call, RouteGroup } from '../../api'
import type { Database } from '../../db'
import type { CrossProvinceRequest } from '../plans/requests'
import { changeDateValue, changeYearValue, dateTimePattern } from '../../../src/records/dates'
import { refuse } from '../../api'
import { fullNameOf, isWithin } from '../../areas'
import { table } from '../../db'
import { matches } from '../../rows'
import { weightOf } from '../ledgers/labels'
import { permitOf } from '../plans/permits'
import { requestNumber, requests, requestWastes } from '../plans/requests'
import { repliedAt } from '../plans/reviews'
import { pairing, visibleProvince } from './nationalEnterprises'
import { permitNumber } from './nationalPermits'

/** The national platform's codes for the stages, by the province's. It lists a request once the producer's province has reviewed it. */
const stages: Record<string, string> = { 3: '21', 4: '22', 5: '23', 6: '22', 7: '23', 8: '20' }

/** Requests of generated enterprises: copies of the app's requests, two a day. */
const generatedRequests = table((db): CrossProvinceRequest[] => {
  const reviewedRequests = requests(db).filter(({ planStatus }) => planStatus in stages)
  const pair = pairing(db)
  return Array.from({ length: reviewedRequests.length && 240 }, (_, index) => {
    const model = reviewedRequests[index % reviewedRequests.length]
    const [from, to] = pair(model.enterId, model.manageEnterId, true, index)
    return from && to
      ? [{
          ...model,
          resPlanNo: requestNumber({ ...model, provinceCode: from.dwszsf }, db.seededAt.year(), String(1001 + index)),
          discussStratTime: db.seededAt.subtract(12 * index, 'hour').format(dateTimePattern),
          unitName: from.dwmc,
          unitAddress: from.dwdz,
          linkMan: from.lxr,
          linkManPhone: from.lxrsj,
          provinceCode: from.dwszsf,
          manageUnitName: to.dwmc,
          manageUnitAddress: to.dwdz,
          manageBusilicense: permitNumber(to, model.manageBusilicense),
          manageLinkMan: to.lxr,
          manageLinkManPhone: to.lxrsj,
          manageProvinceCode: to.dwszsf,
        }]
      : []
  }).flat()
})

/** An authority sees the requests to move waste out of its province or into it. */
function visibleRequests(call: Call) {
  const { db } = call
  const province = visibleProvince(call)
  return [...requests(db).filter(({ planStatus }) => planStatus in stages), ...generatedRequests(db)]
    .filter(({ provinceCode, manageProvinceCode }) => [provinceCode, manageProvinceCode].some(code => isWithin(code, province)))
}

const isPartial = (db: Database, { planNo }: CrossProvinceRequest) => requestWastes(db).some(waste => waste.planNo === planNo && Number(waste.agreeOutNum) < Number(waste.oldOutNum))

function row(db: Database, request: CrossProvinceRequest) {
  const stage = stages[request.planStatus]
  return {
    zyjhbh: request.resPlanNo,
    sqrq: changeYearValue(request.discussStratTime),
    ycdwszsfmc: fullNameOf(request.provinceCode),
    jsdwszsfmc: fullNameOf(request.manageProvinceCode!),
    wfycdwmc: request.unitName,
    wfycdwlxr: request.linkMan,
    fwycdwlxrsj: request.linkManPhone,
    wfycdwdz: request.unitAddress,
    jsdwmc: request.manageUnitName,
    jsdwlxr: request.manageLinkMan,
    jsdwlxrsj: request.manageLinkManPhone,
    jsdwxkzbh: request.manageBusilicense,
    manageExpiryDate: changeYearValue(permitOf(db, request.manageEnterId)?.validEndDate),
    jsdwdz: request.manageUnitAddress,
    sqhfrq: stage === '21' ? '' : changeDateValue(repliedAt(db, request)).slice(0, 10),
    ksrq: changeYearValue(request.planBeginTime),
    jsrq: changeYearValue(request.planEndTime),
    zt: stage === '23' && isPartial(db, request) ? '24' : stage,
  }
}

function list(call: Call) {
  const { ksrq, jsrq, ycdwszsfmc, jsdwszsfmc } = call.body
  const matchesProvince = (code: string | undefined, province?: string) => !province || code === province
  return visibleRequests(call)
    .filter(({ provinceCode, manageProvinceCode }) => matchesProvince(provinceCode, ycdwszsfmc) && matchesProvince(manageProvinceCode, jsdwszsfmc))
    .map(request => row(call.db, request))
    .filter(({ sqrq }) => (!ksrq || sqrq >= ksrq) && (!jsrq || sqrq <= jsrq))
    .filter(row => matches(row, call.body, 'zyjhbh', 'wfycdwmc', 'jsdwmc', 'zt'))
    .sort((one, other) => other.sqrq.localeCompare(one.sqrq))
}

function wastesOfRequest(call: Call) {
  const { planNo } = visibleRequests(call).find(({ resPlanNo }) => resPlanNo === call.body.zyjhbh) ?? refuse('没有找到该商请')
  return {
    tranplanWasteList: requestWastes(call.db).filter(waste => waste.planNo === planNo).map(waste =>
      ({ fwmc: waste.wasteName, fwlb: waste.wasteType, fwdm: waste.wasteCode, zysl: weightOf(waste.oldOutNum, waste) })),
  }
}

/** The requests to move waste across the border of a province. */
export const nationalRequestRoutes: RouteGroup = (business) => {
  business.list('/nationalDepartment/getTranPlanList', list)
  business.post('/nationalDepartment/getAllBusiness', wastesOfRequest)
}
