import type { Call, Family } from '../../api'
import type { World } from '../../world'
import { now, timeForm } from '../../../src/records/dates'
import { refuse } from '../../api'
import { enterpriseOf } from '../../people'
import { inSight } from '../../rows'
import { table } from '../../world'
import { selfDisposalFacilities } from '../ledgers/facilities'
import { assessments, tellsProblems } from './assessmentSeed'
import { areaOfAccount } from './assessors'
import { informationOf } from './basicInformation'

/** An enterprise that the authorities below are asked to assess first. */
interface Push {
  enterid: string
  pushedBy: string
  pushDate: string
}

const pushes = table(({ seeded }): Push[] => ['E1002', 'E1007'].map(enterid => ({ enterid, pushedBy: 'G660000', pushDate: seeded.startOf('year').format(timeForm) })))

const grades: Record<string, string> = { 1: '达标', 2: '基本达标', 3: '不达标' }

export function hasOpenProblems(world: World, enterid: string) {
  return assessments(world).some(row => row.enterid === enterid && tellsProblems(row)
    && row.detailList.some(({ questionList }) => questionList?.some(question => (question as { dataStatus?: string }).dataStatus !== '1')))
}

function hasFacility(world: World, enterid: string, asked: string) {
  return selfDisposalFacilities(world).some(row => row.enterid === enterid && (['D10', 'D1'].includes(row.facilityType) ? row.facilityType : 'other') === asked)
}

/** Applies the filters that only the screen for pushing tasks has. */
export function fitsPush({ world, body }: Call, { qybh, hyfl1, hyfl2, hyfl3, hyfl4 }: Record<'qybh' | 'hyfl1' | 'hyfl2' | 'hyfl3' | 'hyfl4', string>) {
  const { qylx, ifHave, evaluationResult, usedMethod, ifPg, hylb } = body
  const year = world.seeded.year()
  const submitted = assessments(world).filter(row => row.enterid === qybh && row.dataStatus !== '0')
  const isAsked = (value: unknown) => (value ?? '') !== ''
  return (!isAsked(qylx) || informationOf(world, qybh, year)?.qylx === String(qylx))
    && (!isAsked(ifHave) || hasOpenProblems(world, qybh) === (String(ifHave) === '0'))
    && (!isAsked(evaluationResult) || submitted.some(row => Number(row.years) < year && row.evaluationResult === grades[evaluationResult]))
    && (!isAsked(usedMethod) || hasFacility(world, qybh, usedMethod))
    && (!isAsked(ifPg) || submitted.some(row => Number(row.years) === year) === (String(ifPg) === '1'))
    && (!isAsked(hylb) || [hyfl1, hyfl2, hyfl3, hyfl4].includes(hylb))
}

/** Only authorities with others below them can push; earlier pushes stay. */
function push(call: Call) {
  const { world, account, body } = call
  if (!account.authority || !areaOfAccount(call).endsWith('00'))
    refuse('没有下级管理部门，不能推送任务')
  const asked = (body.pushList ?? []).map(({ enterId }: { enterId: string }) => ({ enterid: enterId }))
  if (!asked.length || inSight(asked, { ...call, body: {} }).length < asked.length || asked.some(({ enterid }: Push) => !enterpriseOf(world, enterid)))
    refuse('没有找到该企业')
  for (const { enterid } of asked) {
    if (!pushes(world).some(row => row.enterid === enterid))
      pushes(world).push({ enterid, pushedBy: account.enterprise, pushDate: now() })
  }
}

/** The enterprises that higher authorities want assessed first. */
export const missionPushFamily: Family = (business) => {
  business.post('/tBasNationalStandardized/getStandizedPush', call => inSight(pushes(call.world), { ...call, body: {} }).map(({ enterid }) => ({ enterId: enterid })))
  business.post('/tStandardizedMissionPush/savePush', push)
}
