import type { Call, Family } from '../../api'
import type { World } from '../../world'
import type { Trailer } from './transport'
import { refuse } from '../../api'
import { demand, holds, inSight } from '../../rows'
import { register } from '../accounts/enterpriseRegister'
import { addExamination, examinationsOf, examinedState } from './examinations'
import { cars, drivers, escorts, trailers } from './transport'
import { vehiclePapers } from './transportPapers'

interface Entry { examineid: string, enterid: string }

const keyed = (rows: { id?: string, pkId?: string, enterid: string }[]): Entry[] => rows.map(({ id, pkId, enterid }) => ({ examineid: (id ?? pkId)!, enterid }))

/** What is reviewed, by its name in the path. */
const kinds: Record<string, (world: World) => Entry[]> = {
  Enter: world => keyed(register(world).filter(({ transQualification }) => transQualification).map(({ qybh }) => ({ id: qybh, enterid: qybh }))),
  Driver: world => keyed(drivers(world)),
  Car: world => keyed(cars(world)),
  Escort: world => keyed(escorts(world)),
  Trailer: world => keyed(trailers(world)),
}

/** The transport units of which something waits for a review. */
export function unitsToReview(call: Call) {
  const waiting = Object.values(kinds).flatMap(rows => inSight(rows(call.world), call)).filter(({ examineid }) => examinedState(call.world, examineid) === '1')
  return new Set(waiting.map(({ enterid }) => enterid))
}

/** Without a search text only the units that have something to review, otherwise all that match. */
function units(call: Call) {
  const waiting = unitsToReview(call)
  return inSight(register(call.world).map(row => ({ ...row, enterid: row.qybh })), call)
    .filter(row => row.transQualification && (call.body.dwmc ? holds(row, call.body, 'dwmc') : waiting.has(row.qybh)))
}

function examine(kind: string) {
  return (call: Call) => {
    const { world, account, body } = call
    if (!account.authority || account.userLevel !== '1')
      refuse('形式审核由省级管理部门进行')
    const { examineid } = inSight(kinds[kind](world), call).find(entry => entry.examineid === body.examineid) ?? refuse('没有找到校核的信息')
    if (examinedState(world, examineid) !== '1')
      refuse('该信息已校核，请刷新后查看')
    if (!['2', '3'].includes(body.approvalResult))
      refuse('请选择校核结果!')
    demand(body, { approvalOpinion: '请输入校核意见!' })
    const { approvalResult, approvalOpinion } = body
    addExamination(world, { examineid, approvalResult, approvalOpinion, examinePerson: account.name })
  }
}

/** The reviews of a record that the user may see. Transport units see those of their own people and vehicles. */
function examinationsInSight(call: Call) {
  const { world, body } = call
  const isInSight = Object.values(kinds).some(rows => inSight(rows(world), call).some(({ examineid }) => examineid === body.examineid))
  return isInSight ? examinationsOf(world, body.examineid) : []
}

function vehicles<T extends Trailer>(rows: (world: World) => T[]) {
  return (call: Call) => inSight(rows(call.world), call)
    .map(row => ({ ...row, approvalResult: examinedState(call.world, row.id) }))
    .filter(row => holds(row, call.body, 'enterid', 'platenumbe', 'approvalResult'))
    .map(row => ({ ...row, ...vehiclePapers(call.world, row) }))
}

export const transportReviewFamily: Family = (business) => {
  business.list('/tEntEnterprise/pageExamine', units)
  business.list('/tTranCars', vehicles(cars))
  business.list('/tTranTrailer', vehicles(trailers))
  business.post('/tBasTranExamine/getInfo', examinationsInSight)
  for (const kind of Object.keys(kinds))
    business.post(`/tBasTranExamine/save${kind}Examine`, examine(kind))
}
