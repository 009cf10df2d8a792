import type { Dayjs } from 'dayjs'
import type { Problem } from '../../../src/records/businessEstimate/checklist'
import type { Rectification } from '../../../src/records/businessEstimate/problems'
import type { AssessmentEntry, AssessmentRecord } from '../../../src/records/businessEstimate/record'
import type { Database } from '../../db'
import { createChecklist, itemsIn, roleOf } from '../../../src/records/businessEstimate/checklist'
import { recordOf } from '../../../src/records/businessEstimate/record'
import { minusScore } from '../../../src/records/businessEstimate/scoring'
import { datePattern, dateTimePattern } from '../../../src/records/dates'
import { newId, table } from '../../db'
import { accounts, enterpriseOf } from '../../people'
import { sampleImage } from '../accounts/uploads'
import { informationOf } from './basicInformation'
import { enterpriseStandard } from './enterpriseStandard'

/** One assessment of an enterprise, by itself or by an authority. */
export interface Assessment extends AssessmentRecord {
  pkId: string
  enterid: string
  creatorId: string
  /** Empty where the enterprise assessed itself. */
  creatorName: string
  createDate: string
  /** When it was submitted. */
  sendDate: string
  /** How often it was returned to its assessor. */
  thcs: string
}

/** What has been reported about a problem since the assessment. */
type Outcome = 'extended' | 'rectified'

/** Problems that cost points. `item` is part of the item's text, `days` the time from the assessment to the deadline. */
const problems: Record<string, [item: string, problem: string, measure: string, days: number, outcome?: Outcome]> = {
  labels: ['容器和包装物', '3个废油桶没有粘贴标签', '补贴标签，并指定专人每周检查', 33],
  storage: ['按照国家有关规定和环境保护标准要求贮存', '贮存库东侧地面开裂，导流沟有积液', '修补地面并重做防渗层，清理导流沟', 2, 'extended'],
  ledger: ['管理台账', '上月废酸的入库记录缺少签字', '补全记录，当日填写台账', 21],
  drill: ['应急演练', '近一年没有组织应急演练', '按照预案组织一次演练并保存记录', 7, 'rectified'],
  training: ['培训', '新到岗的2名工人没有接受培训', '完成岗前培训并考核', 12],
}

type SeedRow = [enterid: string, creator: string, dataStatus: string, daysAgo: number, lost?: (keyof typeof problems)[], years?: number]

const seedRows: SeedRow[] = [
  ['E1001', 'gfhqu', '1', 8, ['labels', 'storage']],
  ['E1001', 'cfqy', '1', 40],
  ['E1001', 'gfhqu', '1', 20, ['drill'], 1],
  ['E1002', 'gfhshi', '0', 2, ['labels']],
  ['E1002', 'gfhsheng', '1', 12, ['ledger', 'training']],
  ['E1003', 'gfhqu', '2', 15, ['training']],
  ['E1004', 'gfhshi', '2', 6, ['storage', 'ledger']],
  ['E7001', 'gfhshi', '3', 18, ['drill']],
  ['E7001', 'gfhshi', '1', 25, ['labels', 'drill'], 1],
  ['E1007', 'gfhsheng', '4', 22, ['storage']],
  ['E1008', 'gfhsheng', '5', 28, ['ledger']],
  ['E2001', 'gfhsheng', '1', 10, ['labels', 'drill']],
  ['E2001', 'jyqy', '1', 35],
  ['E2002', 'guojia', '1', 14, ['labels']],
]

/** Entries whose item was saved before keep their id; the others get a new one. */
export function mergeEntries(entries: AssessmentEntry[], storedEntries: AssessmentEntry[] = []): AssessmentEntry[] {
  return entries.map(entry => ({
    ...entry,
    pkId: storedEntries.find(({ itemCode }) => itemCode === entry.itemCode)?.pkId ?? newId(),
    questionList: entry.questionList?.map(problem => ({ ...problem, pkId: problem.pkId ?? newId() })) ?? null,
  }))
}

export const photo = `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 320 240"><rect width="320" height="240" fill="#9aa7a1"/><path d="M0 170h320v70H0z" fill="#6b7a74"/><path d="M70 80h60v110H70zM150 80h60v110h-60z" fill="#35618f"/><path d="M0 205l120-14 60 22 140-16" fill="none" stroke="#39423e" stroke-width="5"/></svg>`

const outcomes: Record<Outcome, (db: Database, deadline: Dayjs) => Rectification> = {
  extended: (_, deadline) => ({ dataStatus: '0', sfyq: '1', updateDate: deadline.subtract(1, 'day').format(dateTimePattern) }),
  rectified: (db, deadline) => {
    const day = deadline.add(3, 'day')
    return {
      dataStatus: '1',
      sfyq: '0',
      zgsm: '已按要求整改，记录和照片存档。',
      problemFileList: [sampleImage(db, 'ZG', '演练照片.svg', photo)],
      finishDate: day.format(datePattern),
      updateDate: day.format(dateTimePattern),
    }
  },
}

function entriesOf(db: Database, [enterid, , dataStatus, , lost = []]: SeedRow, time: Dayjs) {
  const years = String(time.year())
  const kind = informationOf(db, enterid, years)!
  const checklist = createChecklist(enterpriseStandard(years, roleOf(kind), kind.homeAddress), kind)
  for (const [itemText, problemDetail, measure, days, outcome] of lost.map(name => problems[name])) {
    const item = itemsIn(checklist.classes).find(({ content }) => content.includes(itemText))!
    minusScore(item)
    const deadline = time.add(days, 'day')
    const finalOutcome = deadline.year() < db.seededAt.year() ? 'rectified' : outcome
    const problemFields: Partial<Problem> = { problemDetail, measure, rectifyDate: deadline.format(datePattern), img: [sampleImage(db, `ZP${itemText}`, '现场照片.svg', photo)] }
    Object.assign(item.questionList[0], problemFields, finalOutcome && outcomes[finalOutcome](db, deadline))
  }
  return recordOf(checklist, kind, { enterId: enterid, assessmentType: '', assessmentLevel: '', bz: lost.length ? '整改完成后请报送照片。' : '', years, dataStatus })
}

/** The problems of drafts don't count yet, those of returned assessments no longer. */
export const isInForce = ({ dataStatus }: Assessment) => !['0', '3', '5'].includes(dataStatus)

export const assessments = table((db): Assessment[] => seedRows.map((seedRow, index) => {
  const [enterid, creator, dataStatus, daysAgo, , yearsAgo = 0] = seedRow
  const { id, name, enterprise, authority } = accounts(db).find(({ account }) => account === creator)!
  const now = db.seededAt.subtract(yearsAgo, 'year')
  // In early January, the date must not fall into last year. One second past midnight, because midnight would be read as a date without a time.
  const time = [now.subtract(daysAgo, 'day').hour(10), now.startOf('year').second(1)].sort((one, other) => one.diff(other)).at(-1)!
  const record = entriesOf(db, seedRow, time)
  return {
    ...record,
    pkId: `PG${enterid}${index}`,
    enterid,
    assessmentType: authority ? '2' : '1',
    assessmentLevel: enterpriseOf(db, enterprise)!.area,
    creatorId: id,
    creatorName: authority ? name : '',
    createDate: time.format(dateTimePattern),
    sendDate: dataStatus === '0' ? '' : time.format(dateTimePattern),
    thcs: ['3', '5'].includes(dataStatus) ? '1' : '0',
    detailList: mergeEntries(record.detailList),
  }
}))
