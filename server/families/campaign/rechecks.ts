import type { CampaignFacility } from '../../../src/records/campaign/record'
import type { InvestigationRound, RoundFacility } from '../../../src/records/campaign/rounds'
import type { Call, Family } from '../../api'
import type { World } from '../../world'
import type { KeptRecord } from './campaignRecords'
import type { KeptRound } from './campaignRounds'
import type { Investigation } from './investigations'
import { isBlocked, roundsToRecheck } from '../../../src/records/campaign/rounds'
import { today } from '../../../src/records/dates'
import { refuse } from '../../api'
import { inNumbers } from '../../rows'
import { newId } from '../../world'
import { areaOfAccount, assessors } from '../assessments/assessors'
import { facilityWith, recordsInReach } from './campaignRecords'
import { rounds } from './campaignRounds'
import { investigations, keptItems, screeningOf } from './investigations'

const checkerOf = (world: World, id: string) => assessors(world).find(({ creatorId }) => creatorId === id)

function recheckOf(world: World, facility: CampaignFacility, recordId?: string) {
  return investigations(world).find(one => recordId && one.recordId === recordId && one.measureId === facility.pkId)
}

/** The latest investigation of a facility before a round: of an earlier recheck, or else of the screening. */
function foundBefore(world: World, facility: CampaignFacility, round?: KeptRound) {
  const all = rounds(world)
  const earlier = round ? all.slice(0, all.indexOf(round)).reverse() : []
  return earlier.map(({ pkId }) => recheckOf(world, facility, pkId)).find(Boolean) ?? screeningOf(world, facility)
}

/** A facility as part of a round. Until the round has checked it, it refers to the previous investigation. */
function facilityIn(world: World, record: KeptRecord, facility: CampaignFacility, round?: KeptRound): RoundFacility {
  const recheck = recheckOf(world, facility, round?.pkId)
  const investigation = recheck ?? foundBefore(world, facility, round)
  return {
    pkId: investigation?.pkId ?? facility.pkId!,
    facilityName: facility.facilityName,
    facilityType: facility.facilityType,
    technologyMitype: facility.techList[0]?.technologyMitype ?? '',
    checkStatus: recheck?.dataStatus ?? '',
    createId: investigation?.createId ?? record.createId,
    enterId: record.enterId,
    years: record.years,
    measureId: facility.pkId!,
    baseinfoId: record.pkId,
  }
}

function withFacilities(world: World, record: KeptRecord, round?: KeptRound) {
  const of = (type: string) => record.technologyList.filter(({ facilityType }) => facilityType === type).map(facility => facilityIn(world, record, facility, round))
  return { czsz: of('2'), lysz: of('1'), xtsz: of('3') }
}

/** The screening first, then every recheck. */
export function roundsOf(world: World, record: KeptRecord): InvestigationRound[] {
  if (record.status === '5')
    return []
  const { createDate: pcsj, createId, createLevel: checkLevel, createUser: checkerName } = record
  const screening = { pcsj, checkLevel, checkerName, checkerUnit: checkerOf(world, createId)?.checkerUnit ?? '' }
  const later = rounds(world).filter(({ baseinfoId }) => baseinfoId === record.pkId)
  return [
    { ...screening, ...withFacilities(world, record) },
    ...later.map(round => ({ ...round, ...withFacilities(world, record, round) })),
  ]
}

function list(call: Call) {
  const { enterId, years } = call.body
  const record = recordsInReach(call).find(record => record.enterId === enterId && record.years === Number(years))
  return record ? roundsOf(call.world, record) : []
}

/** The user's open round, or a new one if they may start it. */
function roundFor(call: Call, record: KeptRecord) {
  const { world, account } = call
  const known = roundsOf(world, record)
  const open = rounds(world).find(({ baseinfoId, fhStatus, fhId }) => baseinfoId === record.pkId && fhStatus === '0' && fhId === account.id)
  if (open)
    return open
  if (record.status !== '7')
    refuse('该企业尚未排查完成，无法复核')
  if (isBlocked(known, known[0], account.id))
    refuse('尚有复核未提交，无法开启新的复核！')
  const checkLevel = areaOfAccount(call)
  if (!roundsToRecheck(known, { id: account.id, homeAddress: checkLevel }).length)
    refuse('您无权复核该企业')
  const { checkerUnit = '', checkerName = account.name } = checkerOf(world, account.id) ?? {}
  const round = { pkId: newId(), baseinfoId: record.pkId, pcsj: today(), fhId: account.id, fhStatus: '0', checkLevel, checkerUnit, checkerName }
  rounds(world).push(round)
  return round
}

function save(call: Call) {
  const { world, account, body } = call
  const { record, facility } = facilityWith(call, body.measureId) ?? refuse('没有找到该设施')
  const { pkId: recordId } = roundFor(call, record)
  let kept = recheckOf(world, facility, recordId)
  if (!kept) {
    kept = { pkId: newId(), enterId: record.enterId, years: record.years, measureId: facility.pkId!, recordId, dataStatus: '', createId: account.id, detailList: [] }
    investigations(world).push(kept)
  }
  Object.assign(kept, { dataStatus: body.checkStatus, detailList: keptItems(body.detailList, kept.detailList) })
  return replyOf(kept)
}

const replyOf = ({ dataStatus: checkStatus, recordId: checkId, ...investigation }: Investigation) => ({ ...investigation, checkStatus, checkId })

function info(call: Call) {
  const found = investigations(call.world).find(({ pkId }) => pkId === call.body.pkId)
  return found && facilityWith(call, found.measureId) ? replyOf(found) : {}
}

function submit(call: Call) {
  const { world, account, body } = call
  const round = rounds(world).find(({ pkId, fhId }) => pkId === body.pkId && fhId === account.id) ?? refuse('没有找到该复核记录')
  const record = recordsInReach(call).find(({ pkId }) => pkId === round.baseinfoId)!
  if (!record.technologyList.every(facility => recheckOf(world, facility, round.pkId)?.dataStatus === '1'))
    refuse('请复核完全部设施再提交！')
  round.fhStatus = '1'
}

export const recheckFamily: Family = (business) => {
  business.post('/tuseDisposalInfo/getInvestigationRecord', call => inNumbers(list(call)))
  business.post('/tuseDisposalInfo/getCheckInvestigationInfo', info)
  business.post('/tuseDisposalInfo/saveRecheckInvestigation', call => inNumbers([save(call)])[0])
  business.post('/tuseDisposalInfo/updateRecheckInfoStatus', submit)
}
