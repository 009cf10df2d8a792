import type { Inspection, Problem } from '../../../src/records/inspection'
import type { Call, RouteGroup } from '../../api'
import type { Database } from '../../db'
import { datePattern } from '../../../src/records/dates'
import { faultOf, faultOfProblem } from '../../../src/records/inspection'
import { refuse } from '../../api'
import { newId, table } from '../../db'
import { enterpriseOf } from '../../people'
import { matches, visibleRows } from '../../rows'

type StoredInspection = Inspection & { pkId: string }

/** Problem class, severity and what was seen. */
type FoundProblem = [problemClass: string, severity: string, describeInfo: string]

function inspection({ seededAt }: Database, enterid: string, daysAgo: number, problems: FoundProblem[], remark = ''): StoredInspection {
  return {
    pkId: newId(),
    enterid,
    dwmc: '',
    examineTime: `${seededAt.subtract(daysAgo, 'day').format(datePattern)} 00:00:00`,
    examineName: '青岚省生态环境保护综合执法局',
    examinePeople: '卫国、程立',
    remark,
    jlList: problems.map(([problemClass, severity, describeInfo]) => ({ pkId: newId(), problemClass, severity, describeInfo })),
  }
}

const inspections = table((db): StoredInspection[] => [
  inspection(db, 'E2001', 6, [['1', '3', '2号贮存库液态废物与酸性废物混存，未设隔离间隔'], ['2', '2', '事故应急池存有雨水，有效容积不足'], ['1', '1', '部分包装标签字迹模糊']], '限15日内整改'),
  inspection(db, 'E5005', 19, [['1', '2', '破损电池区地面防渗层有裂缝']]),
  inspection(db, 'E2003', 33, [['2', '4', '废酸储罐围堰破损，泄漏后可能流入外环境'], ['1', '1', '台账未按日填写']], '已责令停用该储罐'),
  inspection(db, 'E2001', 97, [['1', '1', '应急物资台账与实物不符']]),
  inspection(db, 'E5005', 141, [['1', '1', '贮存库视频监控有一处盲区']], '已整改'),
  inspection(db, 'E2003', 188, [['2', '2', '未按计划开展应急演练']]),
])

/** The fields that count the problems, by severity; "4" is the most severe. */
const counts = { wtOne: '4', wtTwo: '3', wtThree: '2', wtFour: '1' }

function inspectionRow(db: Database, record: StoredInspection) {
  const numbers = Object.entries(counts).map(([name, severity]) => [name, record.jlList.filter(problem => problem.severity === severity).length])
  return { ...record, dwmc: enterpriseOf(db, record.enterid)!.name, ...Object.fromEntries(numbers) as object }
}

function matchesFilters({ problemClass, severity }: Problem, filters: Record<string, string>) {
  return (!filters.problemClass || filters.problemClass === problemClass) && (!filters.severity || filters.severity === severity)
}

function list(call: Call) {
  const { problemClass, severity } = call.body
  return visibleRows(inspections(call.db), call)
    .map(record => inspectionRow(call.db, record))
    .filter(record => matches(record, call.body, 'dwmc', 'examineTime') && (!(problemClass || severity) || record.jlList.some(problem => matchesFilters(problem, call.body))))
    .sort((one, other) => other.examineTime.localeCompare(one.examineTime))
}

function save(call: Call) {
  const { db, account, body } = call
  if (!account.authority || account.userLevel !== '1')
    refuse('现场检查由省级管理部门填报')
  const { pkId, enterid, examineName, examinePeople, remark, examineTime, jlList = [], deleteJlList = [] } = body as StoredInspection & { deleteJlList?: Problem[] }
  const fault = faultOf({ ...body as Inspection, jlList }) ?? jlList.map(faultOfProblem).find(Boolean)
  if (fault)
    refuse(fault)
  if (!visibleRows([{ enterid }], call).length)
    refuse('没有找到该企业')
  const all = inspections(db)
  const existing = pkId ? visibleRows(all, call).find(record => record.pkId === pkId) ?? refuse('没有找到该检查记录') : undefined
  // Problems that the form neither sends nor deletes are kept.
  const sentIds = new Set([...jlList, ...deleteJlList].map(problem => problem.pkId))
  const otherProblems = existing?.jlList.filter(problem => !sentIds.has(problem.pkId)) ?? []
  const problems = [...jlList.map(problem => ({ ...problem, pkId: problem.pkId ?? newId() })), ...otherProblems]
  const record = { pkId: pkId ?? newId(), enterid, dwmc: '', examineName, examinePeople, remark, examineTime: `${examineTime} 00:00:00`, jlList: problems }
  existing ? Object.assign(existing, record) : all.push(record)
}

export const inspectionRoutes: RouteGroup = (business) => {
  business.list('/tBasBussCheckInformation', list)
  business.post('/tBasBussCheckInformation/saveAndDel/', save)
}
