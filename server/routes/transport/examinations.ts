import type { Database } from '../../db'
import { dateTimePattern, now } from '../../../src/records/dates'
import { newId, table } from '../../db'

/** A province's review of a transport unit, or of one of its drivers, vehicles, escorts and trailers. */
interface Examination {
  pkId: string
  examineid: string
  /** "1": submitted, "2": refused, "3": passed. */
  approvalResult: string
  approvalOpinion: string
  examinePerson: string
  createTime: string
}

/** Ids of the seeded records that have passed their review; the others still wait for it. */
const passed = ['E3002', 'BD3101', 'BD3102', 'BD3105', 'BD2101', 'BD3201', 'P3101', 'P3102', 'P3104', 'P2101', 'P3201', 'C3101', 'C3102', 'C3103', 'C3105', 'C3106', 'C3107', 'C2101', 'C3201', 'T3101']

const examinations = table((db): Examination[] => passed.map((examineid, index) => ({
  pkId: newId(),
  examineid,
  approvalResult: '3',
  approvalOpinion: '资料齐全，证件在有效期内',
  examinePerson: '卫国',
  createTime: db.seededAt.subtract(200 - index, 'day').hour(10).format(dateTimePattern),
})))

export const examinationsOf = (db: Database, id: string) => examinations(db).filter(({ examineid }) => examineid === id)

export const examinedState = (db: Database, id: string) => examinationsOf(db, id).at(-1)?.approvalResult ?? '1'

export function addExamination(db: Database, examination: Omit<Examination, 'pkId' | 'createTime'>) {
  examinations(db).push({ ...examination, pkId: newId(), createTime: now() })
}

/** A record that is changed after its review has to be reviewed again. */
export function resubmit(db: Database, examineid: string, examinePerson: string) {
  if (examinedState(db, examineid) !== '1')
    addExamination(db, { examineid, approvalResult: '1', approvalOpinion: '资料已修改，重新提交', examinePerson })
}
