import type { ManagementPlan } from '../../../src/records/managementPlan'
import type { Call, RouteGroup } from '../../api'
import type { Database } from '../../db'
import dayjs from 'dayjs'
import { levelsOf } from '../../../src/records/areas'
import { dateTimePattern, now } from '../../../src/records/dates'
import { refuse } from '../../api'
import { newId, table } from '../../db'
import { enterpriseOf } from '../../people'
import { matches, ownRows, requireFields, visibleRows } from '../../rows'
import { wasteCatalogue } from '../ledgers/wastes'

/** One version of a plan; a changed plan is filed and audited anew. */
export interface StoredPlan extends ManagementPlan {
  enterid: string
  /** Its figures deliberately don't add up, so that the audit has something to find. */
  isFaulty?: boolean
}

interface Audit {
  pkId: string
  manageId: string
  number: string
  approvalResult: string
  approvalUsername: string
  approvalOpinion: string
  createDate: string
}

const waiting = '1'

/** The statuses of this year's versions, by enterprise. All others have one version, which has passed. */
const versions: Record<string, string[]> = {
  E1001: ['2', waiting],
  E1003: [waiting],
  E1004: [waiting],
  E1007: ['3', waiting],
  E1009: ['3'],
  E1010: [waiting],
}

const opinions: Record<string, string> = {
  2: '内容完整，同意备案',
  3: '贮存设施的能力与计划贮存量不符，请核实后重新提交',
}

const year = dayjs().year()
const producers = [...new Set(wasteCatalogue.map(({ enterid }) => enterid))]

/** Plans are filed in the December before their year; those still waiting were filed two days ago. */
function versionsOf(db: Database, enterid: string, years: number): StoredPlan[] {
  const { name, category } = enterpriseOf(db, enterid)!
  const states = years === year ? versions[enterid] : undefined
  return (states ?? ['2']).map((status, index) => {
    const versionNo = String(index + 1)
    const filed = status === waiting ? db.seededAt.subtract(2, 'day') : dayjs(`${years - 1}-12-${10 + producers.indexOf(enterid) % 15} 09:30:00`)
    return {
      id: `GL${years}${enterid}${index ? `V${versionNo}` : ''}`,
      enterid,
      years: String(years),
      unitName: name,
      versionNo,
      status,
      updateDate: filed.format(dateTimePattern),
      manageType: category || '2',
      planNo: `GLJH${years}${enterid.slice(1)}`,
      isFaulty: status === '3' || (enterid === 'E1001' && index === 1),
    }
  })
}

/** The newest first. */
export const managementPlans = table(db => producers
  .flatMap(enterid => [year, 2023, 2022].flatMap(years => versionsOf(db, enterid, years)))
  .sort((one, other) => other.updateDate!.localeCompare(one.updateDate!)))

function auditorOf(db: Database, enterid: string) {
  const areaCodes = levelsOf(enterpriseOf(db, enterid)!.area).reverse()
  return areaCodes.map(area => enterpriseOf(db, `G${area}`)?.contact).find(Boolean) ?? '管理员'
}

const audits = table((db): Audit[] => managementPlans(db)
  .filter(({ status }) => status !== waiting)
  .map(({ id, enterid, status, updateDate }) => ({
    pkId: `SH${id}`,
    manageId: id,
    number: '1',
    approvalResult: status,
    approvalUsername: auditorOf(db, enterid),
    approvalOpinion: opinions[status],
    createDate: dayjs(updateDate).add(5, 'day').format(dateTimePattern),
  })))

export function visiblePlan(call: Call, id: unknown) {
  return visibleRows(managementPlans(call.db), call).find(plan => plan.id === id) ?? refuse('没有找到该管理计划')
}

export const plansToAudit = (call: Call) => visibleRows(managementPlans(call.db), call).filter(({ status }) => status === waiting)

function audit(call: Call) {
  const { db, account, body } = call
  const plan = visiblePlan(call, body.manageIds)
  if (!account.authority || account.userLevel !== '3')
    refuse('管理计划由县级管理部门审核')
  if (plan.status !== waiting)
    refuse('该管理计划不在待审核状态')
  if (!(body.approvalResult in opinions))
    refuse('请选择审核结果')
  requireFields(body, { approvalOpinion: '请填写审核意见' })
  const { approvalResult, approvalOpinion } = body
  const number = String(auditsOf(db, plan.id).length + 1)
  audits(db).push({ pkId: newId(), manageId: plan.id, number, approvalResult, approvalUsername: account.name, approvalOpinion, createDate: now() })
  plan.status = approvalResult
}

const auditsOf = (db: Database, id: string) => audits(db).filter(({ manageId }) => manageId === id)

/** When plans were filed, and when they passed. */
function filedPlans(call: Call) {
  return visibleRows(managementPlans(call.db), call)
    .filter(row => matches(row, call.body, 'unitName', 'status'))
    .map(({ id, unitName, updateDate }) => ({ id, unitName, versionDate: updateDate, passTime: auditsOf(call.db, id).at(-1)?.createDate }))
}

export const managementPlanRoutes: RouteGroup = (business, mobile) => {
  business.list('/tManageEnterprise', call => ownRows(managementPlans, call))
  business.list('/tManageEnterprise/query', call => visibleRows(managementPlans(call.db), call)
    .filter(row => matches(row, { ...call.body, enterid: call.body.enterId }, 'unitName', 'enterid')))
  business.post('/tBasManageApproval/list', call => auditsOf(call.db, visiblePlan(call, call.body.manageId).id))
  business.post('/tBasManageApproval/saveApprovals', audit)
  mobile.list('/tBasMagHistoryEnterprise/page1', filedPlans)
}
