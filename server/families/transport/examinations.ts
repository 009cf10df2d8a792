import type { World } from '../../world'
import { now, timeForm } from '../../../src/records/dates'
import { newId, table } from '../../world'

/** A province's review of a transport unit, or of one of its drivers, vehicles, escorts and trailers. */
interface Examination {
  pkId: string
  examineid: string
  /** "1": handed in, "2": refused, "3": passed. */
  approvalResult: string
  approvalOpinion: string
  examinePerson: string
  createTime: string
}

/** Ids of the seeded records that have passed their review; the others still wait for it. */
const passed = ['E3002', 'BD3101', 'BD3102', 'BD3105', 'BD2101', 'BD3201', 'P3101', 'P3102', 'P3104', 'P2101', 'P3201', 'C3101', 'C3102', 'C3103', 'C3105', 'C3106', 'C3107', 'C2101', 'C3201', 'T3101']

const examinations = table((world): Examination[] => passed.map((examineid, index) => ({
  pkId: newId(),
  examineid,
  approvalResult: '3',
  approvalOpinion: '资料齐全，证件在有效期内',
  examinePerson: '卫国',
  createTime: world.seeded.subtract(200 - index, 'day').hour(10).format(timeForm),
})))

export const examinationsOf = (world: World, id: string) => examinations(world).filter(({ examineid }) => examineid === id)

export const examinedState = (world: World, id: string) => examinationsOf(world, id).at(-1)?.approvalResult ?? '1'

export function addExamination(world: World, examination: Omit<Examination, 'pkId' | 'createTime'>) {
  examinations(world).push({ ...examination, pkId: newId(), createTime: now() })
}

/** A record that is changed after its review has to be reviewed again. */
export function handInAgain(world: World, examineid: string, examinePerson: string) {
  if (examinedState(world, examineid) !== '1')
    addExamination(world, { examineid, approvalResult: '1', approvalOpinion: '资料已修改，重新提交', examinePerson })
}
