import type { StandardItem } from '../../../src/records/siteAssessment'
import type { Database } from '../../db'
import { dateTimePattern } from '../../../src/records/dates'
import { add } from '../../../src/records/quantities'
import { itemsOf, resultOf } from '../../../src/records/siteAssessment'
import { newId, table } from '../../db'
import { enterpriseRegister } from '../accounts/enterpriseRegister'
import { selfDisposalFacilities } from '../ledgers/facilities'
import { standardOf } from './siteStandard'

export type Answers = Record<string, { isapply: string, score: string }>

export interface SelfAssessment {
  pkId: string
  enterid: string
  assessmentType: string
  totalscore: string
  createDate: string
  answers: Answers
}

export interface Checker {
  pkId: string
  checkerName: string
  checkerUnit: string
  checkerCredential: string
  checkerPhone: string
}

/** An authority's assessment on site, compared with the enterprise's own. */
export interface Assessment extends Record<string, unknown> {
  pkId: string
  enterid: string
  selfId: string
  assessmentType: string
  assessmentLevel: string
  totalscore: string
  evaluationResult: string
  checkerList: Checker[]
  answers: Answers
}

/** The kinds of facilities that an enterprise has for its own waste: "1" utilisation, "2" disposal. */
function facilitiesOf(db: Database, enterid: string) {
  const kinds = selfDisposalFacilities(db).filter(row => row.enterid === enterid).map(({ facilityType }) => facilityType.startsWith('R') ? '1' : '2')
  return [...new Set(kinds)].sort().join()
}

const enterpriseRow = (db: Database, id: string) => enterpriseRegister(db).find(({ qybh }) => qybh === id)!

/** The enterprise's data that its assessments contain. */
export function subjectOf(db: Database, { enterid, assessmentType }: Pick<SelfAssessment, 'enterid' | 'assessmentType'>) {
  const { dwmc, zzjgdm, dwszsf, dwszcs, dwszqx, dwdz, gllb, hyfl1, fddbr, lxrsj } = enterpriseRow(db, enterid)
  return {
    enterid,
    enterId: enterid,
    unitName: dwmc,
    organizationCode: zzjgdm,
    provinceCode: dwszsf,
    cityCode: dwszcs,
    countyCode: dwszqx,
    regAddress: dwdz,
    superviseType: gllb,
    industryOne: hyfl1,
    legalPerson: fddbr,
    legalPersonTel: lxrsj,
    assessmentType,
    detailedList: assessmentType === '1' ? facilitiesOf(db, enterid) : '',
  }
}

/** Plausible answers: full marks for most items, half marks for some. */
function firstAnswers(type: string, facilities: string, offset: number): Answers {
  const isInapplicable = ({ code, standardScore }: StandardItem) => standardScore === '0'
    || (code.startsWith('K') && !facilities.includes('1')) || (code.startsWith('L') && !facilities.includes('2'))
  return Object.fromEntries(itemsOf(standardOf(type)).map((item, index) => {
    const mark = Number(item.standardScore)
    return [item.code, isInapplicable(item) ? { isapply: '0', score: '' } : { isapply: '1', score: String((index + offset) % 5 ? mark : mark / 2) }]
  }))
}

const totalOf = (answers: Answers) => add(...Object.values(answers).map(({ score }) => score))

/** These enterprises haven't started their self-assessment yet. */
const unassessed = ['E1001', 'E2003']

export const selfAssessments = table((db): SelfAssessment[] => enterpriseRegister(db).flatMap((row, index) =>
  [row.sfwfcsy, row.sfwfjy].flatMap((flag, kindIndex) => {
    const [enterid, assessmentType] = [row.qybh, String(kindIndex + 1)]
    const isDone = !unassessed.includes(enterid)
    const answers = isDone ? firstAnswers(assessmentType, facilitiesOf(db, enterid), index) : {}
    return flag !== '1'
      ? []
      : {
          pkId: `ZP${enterid}${assessmentType}`,
          enterid,
          assessmentType,
          totalscore: isDone ? String(totalOf(answers)) : '',
          createDate: isDone ? db.seededAt.subtract(20 + index, 'day').format(dateTimePattern) : '',
          answers,
        }
  })))

/** Level "1" is the province, "2" the city, "3" the county. */
const firstAssessments: [enterid: string, level: string, daysAgo: number][] = [['E1002', '2', 9], ['E1002', '1', 4], ['E1003', '3', 3], ['E2001', '1', 6]]

const offices: Record<string, [office: string, person: string]> = {
  1: ['青岚省生态环境厅', '卫国'],
  2: ['甲城市生态环境局', '蒋清'],
  3: ['东湖区生态环境分局', '沈洁'],
}

export const assessments = table((db): Assessment[] => firstAssessments.map(([enterid, assessmentLevel, daysAgo], index) => {
  const self = selfAssessments(db).find(row => row.enterid === enterid)!
  const subject = subjectOf(db, self)
  const answers = firstAnswers(self.assessmentType, subject.detailedList, index)
  const total = totalOf(answers)
  const applicability = Object.entries(answers).map(([itemCode, { isapply }]) => ({ itemCode, isapply }))
  const [assessmentOrg, assessmentPerson] = offices[assessmentLevel]
  const timeAt = (hour: number, days = daysAgo) => db.seededAt.subtract(days, 'day').hour(hour).minute(30).second(0).format(dateTimePattern)
  const checker = (checkerName: string, serial: string) => ({ pkId: newId(), checkerName, checkerUnit: assessmentOrg, checkerCredential: `6600${serial}`, checkerPhone: `1390008${serial}` })
  return {
    ...subject,
    pkId: `KH${enterid}${assessmentLevel}`,
    selfId: self.pkId,
    selfTotalscore: self.totalscore,
    assessmentLevel,
    sitePerson: subject.legalPerson,
    siteDuty: '环保主管',
    sitePhone: subject.legalPersonTel,
    totalscore: String(total),
    notApplicable: String(applicability.filter(({ isapply }) => isapply === '0').length),
    evaluationResult: resultOf(self.assessmentType, subject.detailedList, total, applicability),
    leader: subject.legalPerson,
    checkTimeBegin: timeAt(9),
    checkTimeEnd: timeAt(11),
    checkerList: [checker(assessmentPerson, '0101'), checker('程立', '0102')],
    assessmentDate: timeAt(15),
    assessmentPerson,
    assessmentOrg,
    assessmentPhone: '13900080101',
    rectifyDate: timeAt(18, daysAgo - 30),
    rectifyLeader: subject.legalPerson,
    rectifyPhone: subject.legalPersonTel,
    remarks: '标签缺项限期补齐',
    version: '145',
    answers,
  }
}))
