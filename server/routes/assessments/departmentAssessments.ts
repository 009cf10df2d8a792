import type { DepartmentAssessment } from '../../../src/records/departmentEstimate/record'
import type { Call, RouteGroup } from '../../api'
import type { Database } from '../../db'
import { areaLabel, levelOf } from '../../../src/records/areas'
import { datePattern, dateTimePattern, now } from '../../../src/records/dates'
import { createChecklist, itemsOfKind } from '../../../src/records/departmentEstimate/checklist'
import { recordOf } from '../../../src/records/departmentEstimate/record'
import { moveScore } from '../../../src/records/departmentEstimate/scoring'
import { refuse } from '../../api'
import { areaTree, isWithin } from '../../areas'
import { newId, table } from '../../db'
import { accounts, enterpriseOf } from '../../people'
import { matches, requireFields } from '../../rows'
import { sampleImage } from '../accounts/uploads'
import { areaOfAccount } from './assessors'
import { departmentStandard } from './departmentStandard'

type StoredAssessment = DepartmentAssessment & { pkId: string }

/** The role for which the checklist of an area's department is published. */
const roleOf = (area: string) => `ADMIN_ROLE-${3 + Math.max(1, levelOf(area))}`

/** The area whose department has no known name. */
const unnamedArea = '660103'

function departmentName(db: Database, area: string) {
  return enterpriseOf(db, `G${area}`)?.name ?? (area === unnamedArea ? undefined : `${areaLabel(areaTree(), area)}生态环境局`)
}

const photo = `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 320 240"><rect width="320" height="240" fill="#d9dfdc"/><rect x="70" y="30" width="180" height="180" fill="#fff"/><path d="M95 70h130M95 95h130M95 120h90M95 145h130" stroke="#7d8a84" stroke-width="6"/></svg>`

/** `lost` is the number of the item that lost points. */
type SeedRow = [creator: string, area: string, dataStatus: string, yearsAgo: number, lost?: number]

const seedRows: SeedRow[] = [
  ['gfhsheng', '660000', '1', 1, 3],
  ['gfhshi', '660100', '1', 1],
  ['gfhsheng', '660200', '1', 0, 6],
  ['gfhshi', '660102', '0', 0, 5],
]

const assessments = table((db): StoredAssessment[] => seedRows.map(([creator, areaCode, dataStatus, yearsAgo, lost], index) => {
  const { id, name, enterprise } = accounts(db).find(({ account }) => account === creator)!
  const time = db.seededAt.subtract(yearsAgo, 'year').startOf('year').hour(9 + index)
  const assessmentLevel = enterpriseOf(db, enterprise)!.area
  const checklist = createChecklist(departmentStandard(String(time.year()), roleOf(areaCode), areaCode))
  const item = itemsOfKind(checklist, 'base').find(({ num }) => num === lost)
  if (item) {
    moveScore(item, -1)
    Object.assign(item.questionList[0], {
      questionContent: '抽查的材料不完整，缺少第三季度的记录',
      measure: '补全记录，每季度末由科室负责人核对',
      time: time.add(3, 'month').format(datePattern),
      img: [sampleImage(db, `ZPBM${index}`, '材料照片.svg', photo)],
    })
  }
  return {
    pkId: `BM${areaCode}${time.year()}`,
    gradeDate: time.format(dateTimePattern),
    ...recordOf(checklist, {
      dataStatus,
      assessmentType: assessmentLevel === areaCode ? '1' : '2',
      areaCode,
      assessmentLevel,
      departmentName: departmentName(db, areaCode)!,
      years: time.year(),
      creatorId: id,
      creatorName: name,
    }),
  }
}))

/** An authority sees the assessments of its own department and of those below it. */
const visibleAssessments = (call: Call) => assessments(call.db).filter(({ areaCode }) => isWithin(areaCode, areaOfAccount(call)))

function list(call: Call) {
  const { provinceCode, cityCode, countyCode, creatorId, assessmentType, years } = call.body
  const filters = { assessmentType, years, creatorId }
  return visibleAssessments(call)
    .filter(row => isWithin(row.areaCode, countyCode || cityCode || provinceCode || '')
      && Object.entries(filters).every(([field, value]) => !value || String(row[field as keyof typeof filters]) === String(value))
      && matches(row, call.body, 'departmentName'))
    .sort((one, other) => other.gradeDate!.localeCompare(one.gradeDate!))
}

/** A department is assessed once a year by itself, and once by the one above it. */
function save(call: Call) {
  const { db, account, body } = call
  requireFields(body, { areaCode: '请选择下级部门！', departmentName: '请选择下级部门！' })
  if (!body.assessdetailList?.length)
    refuse('评估内容不能为空')
  const ownArea = areaOfAccount(call)
  const isOwn = body.areaCode === ownArea
  if (!account.authority || !isWithin(body.areaCode, ownArea) || levelOf(body.areaCode) > levelOf(ownArea) + 1)
    refuse('只能评估本部门及直接下级部门')
  const { pkId, assessmentLevel: _, ...formData } = body as DepartmentAssessment
  const changes = { ...formData, assessmentType: isOwn ? '1' : '2', creatorId: account.id, creatorName: account.name, gradeDate: now() }
  const rows = assessments(db)
  const existing = rows.find(row => row.pkId === pkId)
  if (existing) {
    if (existing.dataStatus !== '0' || existing.creatorId !== account.id)
      refuse('已生效的评估不能修改')
    Object.assign(existing, changes)
    return
  }
  if (rows.some(({ areaCode, years, creatorId }) => areaCode === body.areaCode && years === body.years && creatorId === account.id))
    refuse('该部门今年已评价，请勿重复评价！')
  rows.push({ ...changes, pkId: newId(), assessmentLevel: ownArea })
}

/** Assessments of the authorities themselves: each scores its own department and those directly below it. */
export const departmentAssessmentRoutes: RouteGroup = (business) => {
  business.post('/tStandardizedWorkgradeItem/list', list)
  business.post('/tStandardizedWorkgradeItem/save', save)
  business.get('/tStandardizedWorkgradeItem/:pkId', call => visibleAssessments(call).find(({ pkId }) => pkId === call.params.pkId) ?? refuse('没有找到评估信息'))
  business.post('/tBasStandardizedWorkgrade/getDepartmentName', ({ db, body }) => departmentName(db, body.areaCode))
}
