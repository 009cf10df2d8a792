import type { Call, RouteGroup } from '../../api'
import type { Database } from '../../db'
import dayjs from 'dayjs'
import { dateTimePattern, now } from '../../../src/records/dates'
import { refuse } from '../../api'
import { table } from '../../db'
import { enterpriseOf } from '../../people'
import { visibleRows } from '../../rows'
import { selfDisposalFacilities } from '../ledgers/facilities'
import { assessments, isInForce } from './assessmentSeed'
import { areaOfAccount } from './assessors'
import { informationOf } from './basicInformation'

/** An enterprise that the authorities below are asked to assess first. */
interface Push {
  enterid: string
  pushedBy: string
  pushDate: string
}

const pushes = table(({ seededAt }): Push[] => ['E1002', 'E1007'].map(enterid => ({ enterid, pushedBy: 'G660000', pushDate: seededAt.startOf('year').format(dateTimePattern) })))

const grades: Record<string, string> = { 1: '达标', 2: '基本达标', 3: '不达标' }

export function hasOpenProblems(db: Database, enterid: string) {
  return assessments(db).some(row => row.enterid === enterid && isInForce(row)
    && row.detailList.some(({ questionList }) => questionList?.some(problem => (problem as { dataStatus?: string }).dataStatus !== '1')))
}

function hasFacility(db: Database, enterid: string, method: string) {
  return selfDisposalFacilities(db).some(row => row.enterid === enterid && (['D10', 'D1'].includes(row.facilityType) ? row.facilityType : 'other') === method)
}

/** Applies the filters that only the screen for pushing tasks has. */
export function matchesPushFilters({ db, body }: Call, { qybh, hyfl1, hyfl2, hyfl3, hyfl4 }: Record<'qybh' | 'hyfl1' | 'hyfl2' | 'hyfl3' | 'hyfl4', string>) {
  const { qylx, ifHave, evaluationResult, usedMethod, ifPg, hylb } = body
  const year = dayjs().year()
  const submitted = assessments(db).filter(row => row.enterid === qybh && row.dataStatus !== '0')
  const isSet = (value: unknown) => (value ?? '') !== ''
  return (!isSet(qylx) || informationOf(db, qybh, year)?.qylx === String(qylx))
    && (!isSet(ifHave) || hasOpenProblems(db, qybh) === (String(ifHave) === '0'))
    && (!isSet(evaluationResult) || submitted.some(row => Number(row.years) < year && row.evaluationResult === grades[evaluationResult]))
    && (!isSet(usedMethod) || hasFacility(db, qybh, usedMethod))
    && (!isSet(ifPg) || submitted.some(row => Number(row.years) === year) === (String(ifPg) === '1'))
    && (!isSet(hylb) || [hyfl1, hyfl2, hyfl3, hyfl4].includes(hylb))
}

/** Only authorities with others below them can push; earlier pushes stay. */
function push(call: Call) {
  const { db, account, body } = call
  if (!account.authority || !areaOfAccount(call).endsWith('00'))
    refuse('没有下级管理部门，不能推送任务')
  const requested = (body.pushList ?? []).map(({ enterId }: { enterId: string }) => ({ enterid: enterId }))
  if (!requested.length || visibleRows(requested, { ...call, body: {} }).length < requested.length || requested.some(({ enterid }: Push) => !enterpriseOf(db, enterid)))
    refuse('没有找到该企业')
  for (const { enterid } of requested) {
    if (!pushes(db).some(row => row.enterid === enterid))
      pushes(db).push({ enterid, pushedBy: account.enterprise, pushDate: now() })
  }
}

/** The enterprises that higher authorities want assessed first. */
export const missionPushRoutes: RouteGroup = (business) => {
  business.post('/tBasNationalStandardized/getStandizedPush', call => visibleRows(pushes(call.db), { ...call, body: {} }).map(({ enterid }) => ({ enterId: enterid })))
  business.post('/tStandardizedMissionPush/savePush', push)
}
