import type { Call, RouteGroup } from '../../api'
import type { Database } from '../../db'
import type { Trailer } from './transport'
import { refuse } from '../../api'
import { matches, requireFields, visibleRows } from '../../rows'
import { enterpriseRegister } from '../accounts/enterpriseRegister'
import { addExamination, examinationsOf, examinedState } from './examinations'
import { cars, drivers, escorts, trailers } from './transport'
import { vehiclePapers } from './transportPapers'

interface Entry { examineid: string, enterid: string }

const toEntries = (rows: { id?: string, pkId?: string, enterid: string }[]): Entry[] => rows.map(({ id, pkId, enterid }) => ({ examineid: (id ?? pkId)!, enterid }))

/** What is reviewed, by its name in the path. */
const kinds: Record<string, (db: Database) => Entry[]> = {
  Enter: db => toEntries(enterpriseRegister(db).filter(({ transQualification }) => transQualification).map(({ qybh }) => ({ id: qybh, enterid: qybh }))),
  Driver: db => toEntries(drivers(db)),
  Car: db => toEntries(cars(db)),
  Escort: db => toEntries(escorts(db)),
  Trailer: db => toEntries(trailers(db)),
}

/** The transport units of which something waits for a review. */
export function unitsToReview(call: Call) {
  const waiting = Object.values(kinds).flatMap(rows => visibleRows(rows(call.db), call)).filter(({ examineid }) => examinedState(call.db, examineid) === '1')
  return new Set(waiting.map(({ enterid }) => enterid))
}

/** Without a search text only the units that have something to review, otherwise all that match. */
function units(call: Call) {
  const waiting = unitsToReview(call)
  return visibleRows(enterpriseRegister(call.db).map(row => ({ ...row, enterid: row.qybh })), call)
    .filter(row => row.transQualification && (call.body.dwmc ? matches(row, call.body, 'dwmc') : waiting.has(row.qybh)))
}

function examine(kind: string) {
  return (call: Call) => {
    const { db, account, body } = call
    if (!account.authority || account.userLevel !== '1')
      refuse('形式审核由省级管理部门进行')
    const { examineid } = visibleRows(kinds[kind](db), call).find(entry => entry.examineid === body.examineid) ?? refuse('没有找到校核的信息')
    if (examinedState(db, examineid) !== '1')
      refuse('该信息已校核，请刷新后查看')
    if (!['2', '3'].includes(body.approvalResult))
      refuse('请选择校核结果!')
    requireFields(body, { approvalOpinion: '请输入校核意见!' })
    const { approvalResult, approvalOpinion } = body
    addExamination(db, { examineid, approvalResult, approvalOpinion, examinePerson: account.name })
  }
}

/** The reviews of a record that the user may see. Transport units see those of their own people and vehicles. */
function visibleExaminations(call: Call) {
  const { db, body } = call
  const isVisible = Object.values(kinds).some(rows => visibleRows(rows(db), call).some(({ examineid }) => examineid === body.examineid))
  return isVisible ? examinationsOf(db, body.examineid) : []
}

function vehicles<T extends Trailer>(rows: (db: Database) => T[]) {
  return (call: Call) => visibleRows(rows(call.db), call)
    .map(row => ({ ...row, approvalResult: examinedState(call.db, row.id) }))
    .filter(row => matches(row, call.body, 'enterid', 'platenumbe', 'approvalResult'))
    .map(row => ({ ...row, ...vehiclePapers(call.db, row) }))
}

export const transportReviewRoutes: RouteGroup = (business) => {
  business.list('/tEntEnterprise/pageExamine', units)
  business.list('/tTranCars', vehicles(cars))
  business.list('/tTranTrailer', vehicles(trailers))
  business.post('/tBasTranExamine/getInfo', visibleExaminations)
  for (const kind of Object.keys(kinds))
    business.post(`/tBasTranExamine/save${kind}Examine`, examine(kind))
}
