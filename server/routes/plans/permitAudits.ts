import type { Permit } from '../../../src/records/permit'
import type { Call, RouteGroup } from '../../api'
import type { Database } from '../../db'
import dayjs from 'dayjs'
import { dateTimePattern, now } from '../../../src/records/dates'
import { isAuditedBy } from '../../../src/records/permit'
import { refuse } from '../../api'
import { isWithin } from '../../areas'
import { wasteTypes } from '../../codeTables'
import { newId, table } from '../../db'
import { originOf } from '../../industries'
import { enterpriseOf } from '../../people'
import { matches, requireFields, visibleRows, withNumericCodes } from '../../rows'
import { sgxCountyCodes } from '../../settings'
import { permitWastes } from '../accounts/unitSearch'
import { permits } from './permits'

interface Audit {
  pkId: string
  licenseNo: string
  approvalResult: string
  approvalUserName: string
  approvalOpinion: string
  createDate: string
}

const passed = '2'
const refused = '3'

/** The city passes a permit on to the province, which puts it in force. */
const nextStatus: Record<string, string> = { 1: '4', 4: passed }

/** The audit results that have led to a permit's status: the city's, then the province's. */
const stages: Record<string, string[]> = { 2: [passed, passed], 3: [refused], 4: [passed] }

const opinions: Record<string, string> = { 2: '材料齐全，符合发证条件', 3: '填埋场的环评批复与申请规模不符，请补充材料后重新申请' }

const audits = table((db): Audit[] => permits(db).flatMap(({ licenseNo, licenseStatus, licenseAwardDate, cityCode, provinceCode }) =>
  (stages[licenseStatus] ?? []).map((approvalResult, stage) => ({
    pkId: `XS${licenseNo}${stage}`,
    licenseNo,
    approvalResult,
    approvalUserName: enterpriseOf(db, `G${[cityCode, provinceCode][stage]}`)?.contact ?? '管理员',
    approvalOpinion: opinions[approvalResult],
    createDate: dayjs(licenseAwardDate || db.seededAt).subtract(12 - 7 * stage, 'day').hour(10).format(dateTimePattern),
  }))))

const visiblePermits = (call: Call) => permits(call.db).filter(({ enterId }) => visibleRows([{ enterid: enterId }], call).length)

const permitNamed = (call: Call, id: unknown) => visiblePermits(call).find(permit => permit.id === id) ?? refuse('没有找到该许可证')

function list(call: Call) {
  const { provinceCode = '', cityCode = '', countyCode = '' } = call.body
  return visiblePermits(call).filter(permit => [provinceCode, cityCode, countyCode].every(area => isWithin(permit.countyCode, area))
    && matches(permit, call.body, 'enterId', 'unitName', 'licenseNo', 'licenseStatus', 'cerbasetype', 'isEnable'))
}

function audit(call: Call) {
  const { db, account, body } = call
  const permit = permitNamed(call, body.licensePkId)
  const { area } = enterpriseOf(db, account.enterprise)!
  const canAuditFirst = area.endsWith('00') || sgxCountyCodes.includes(area)
  if (!account.authority || !isAuditedBy(permit, { userLevel: account.userLevel, canAuditFirst }))
    refuse('该许可证不由您审核，或已审核')
  const { approvalResult, approvalOpinion = '' } = body
  if (![passed, refused].includes(approvalResult))
    refuse('请选择审核结果')
  if (approvalResult === refused)
    requireFields(body, { approvalOpinion: '请填写审核意见' })
  audits(db).push({ pkId: newId(), licenseNo: permit.licenseNo, approvalResult, approvalUserName: account.name, approvalOpinion, createDate: now() })
  permit.licenseStatus = approvalResult === passed ? nextStatus[permit.licenseStatus] : refused
  if (permit.licenseStatus === passed)
    putInForce(permit)
}

function putInForce(permit: Permit) {
  const awarded = now()
  Object.assign(permit, { isEnable: '1', firstAwardDate: awarded, licenseAwardDate: awarded })
}

/** A permit lists each waste code once, whatever the producers call the waste. */
function wastesOf(db: Database, id: string) {
  const { licenseNo } = permits(db).find(permit => permit.id === id) ?? refuse('没有找到该许可证')
  const byCode = new Map(permitWastes(licenseNo).map(waste => [waste.wasteCode, waste]))
  return [...byCode.values()].map(({ id, wasteType, wasteCode, dangerousChar }) =>
    ({ id, wasteType: `${wasteType}${wasteTypes[wasteType]}`, industryOurces: originOf(wasteCode), wasteCode, hazardCharacteristics: dangerousChar }))
}

/** What an operator may take beyond its permit when there is an emergency. */
const emergencyApprovals = [
  { cerbaseid: 'L6602010012', wasteCode: '841-001-01', method: 'Y10', num: '1800' },
  { cerbaseid: 'L6602010012', wasteCode: '841-002-01', method: 'Y10', num: '600' },
]

export const permitAuditRoutes: RouteGroup = (business) => {
  business.list('/tCerCerbase', call => withNumericCodes(list(call)))
  business.post('/tCerCerbaseWaste/wastelist/:id', ({ db, params }) => wastesOf(db, params.id))
  business.post('/tBasCerCerbaseErc/list', ({ body }) => emergencyApprovals.filter(row => matches(row, body, 'cerbaseid')))
  business.post('/tCerCerbase/saveAuditInfo', audit)
  business.post('/tCerCerbase/cerbaseApprovalList', (call) => {
    const visibleNumbers = visiblePermits(call).map(({ licenseNo }) => licenseNo)
    return audits(call.db).filter(({ licenseNo }) => licenseNo === call.body.licenseNo && visibleNumbers.includes(licenseNo))
  })
}
