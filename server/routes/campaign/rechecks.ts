import type { CampaignFacility } from '../../../src/records/campaign/record'
import type { InvestigationRound, RoundFacility } from '../../../src/records/campaign/rounds'
import type { Call, RouteGroup } from '../../api'
import type { Database } from '../../db'
import type { StoredRecord } from './campaignRecords'
import type { StoredRound } from './campaignRounds'
import type { Investigation } from './investigations'
import { isBlocked, roundsToRecheck } from '../../../src/records/campaign/rounds'
import { today } from '../../../src/records/dates'
import { refuse } from '../../api'
import { newId } from '../../db'
import { withNumericCodes } from '../../rows'
import { areaOfAccount, assessors } from '../assessments/assessors'
import { facilityWith, visibleRecords } from './campaignRecords'
import { rounds } from './campaignRounds'
import { investigations, mergeItems, screeningOf } from './investigations'

const checkerOf = (db: Database, id: string) => assessors(db).find(({ creatorId }) => creatorId === id)

function recheckOf(db: Database, facility: CampaignFacility, recordId?: string) {
  return investigations(db).find(one => recordId && one.recordId === recordId && one.measureId === facility.pkId)
}

/** The latest investigation of a facility before a round: of an earlier recheck, or else of the screening. */
function previousInvestigation(db: Database, facility: CampaignFacility, round?: StoredRound) {
  const all = rounds(db)
  const earlier = round ? all.slice(0, all.indexOf(round)).reverse() : []
  return earlier.map(({ pkId }) => recheckOf(db, facility, pkId)).find(Boolean) ?? screeningOf(db, facility)
}

/** A facility as part of a round. Until the round has checked it, it refers to the previous investigation. */
function facilityIn(db: Database, record: StoredRecord, facility: CampaignFacility, round?: StoredRound): RoundFacility {
  const recheck = recheckOf(db, facility, round?.pkId)
  const investigation = recheck ?? previousInvestigation(db, facility, round)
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

function withFacilities(db: Database, record: StoredRecord, round?: StoredRound) {
  const facilitiesOfType = (type: string) => record.technologyList.filter(({ facilityType }) => facilityType === type).map(facility => facilityIn(db, record, facility, round))
  return { czsz: facilitiesOfType('2'), lysz: facilitiesOfType('1'), xtsz: facilitiesOfType('3') }
}

/** The screening first, then every recheck. */
export function roundsOf(db: Database, record: StoredRecord): InvestigationRound[] {
  if (record.status === '5')
    return []
  const { createDate: pcsj, createId, createLevel: checkLevel, createUser: checkerName } = record
  const screening = { pcsj, checkLevel, checkerName, checkerUnit: checkerOf(db, createId)?.checkerUnit ?? '' }
  const rechecks = rounds(db).filter(({ baseinfoId }) => baseinfoId === record.pkId)
  return [
    { ...screening, ...withFacilities(db, record) },
    ...rechecks.map(round => ({ ...round, ...withFacilities(db, record, round) })),
  ]
}

function list(call: Call) {
  const { enterId, years } = call.body
  const record = visibleRecords(call).find(record => record.enterId === enterId && record.years === Number(years))
  return record ? roundsOf(call.db, record) : []
}

/** The user's open round, or a new one if they may start it. */
function roundFor(call: Call, record: StoredRecord) {
  const { db, account } = call
  const existingRounds = roundsOf(db, record)
  const openRound = rounds(db).find(({ baseinfoId, fhStatus, fhId }) => baseinfoId === record.pkId && fhStatus === '0' && fhId === account.id)
  if (openRound)
    return openRound
  if (record.status !== '7')
    refuse('该企业尚未排查完成，无法复核')
  if (isBlocked(existingRounds, existingRounds[0], account.id))
    refuse('尚有复核未提交，无法开启新的复核！')
  const checkLevel = areaOfAccount(call)
  if (!roundsToRecheck(existingRounds, { id: account.id, homeAddress: checkLevel }).length)
    refuse('您无权复核该企业')
  const { checkerUnit = '', checkerName = account.name } = checkerOf(db, account.id) ?? {}
  const round = { pkId: newId(), baseinfoId: record.pkId, pcsj: today(), fhId: account.id, fhStatus: '0', checkLevel, checkerUnit, checkerName }
  rounds(db).push(round)
  return round
}

function save(call: Call) {
  const { db, account, body } = call
  const { record, facility } = facilityWith(call, body.measureId) ?? refuse('没有找到该设施')
  const { pkId: recordId } = roundFor(call, record)
  let investigation = recheckOf(db, facility, recordId)
  if (!investigation) {
    investigation = { pkId: newId(), enterId: record.enterId, years: record.years, measureId: facility.pkId!, recordId, dataStatus: '', createId: account.id, detailList: [] }
    investigations(db).push(investigation)
  }
  Object.assign(investigation, { dataStatus: body.checkStatus, detailList: mergeItems(body.detailList, investigation.detailList) })
  return replyOf(investigation)
}

const replyOf = ({ dataStatus: checkStatus, recordId: checkId, ...investigation }: Investigation) => ({ ...investigation, checkStatus, checkId })

function info(call: Call) {
  const found = investigations(call.db).find(({ pkId }) => pkId === call.body.pkId)
  return found && facilityWith(call, found.measureId) ? replyOf(found) : {}
}

function submit(call: Call) {
  const { db, account, body } = call
  const round = rounds(db).find(({ pkId, fhId }) => pkId === body.pkId && fhId === account.id) ?? refuse('没有找到该复核记录')
  const record = visibleRecords(call).find(({ pkId }) => pkId === round.baseinfoId)!
  if (!record.technologyList.every(facility => recheckOf(db, facility, round.pkId)?.dataStatus === '1'))
    refuse('请复核完全部设施再提交！')
  round.fhStatus = '1'
}

export const recheckRoutes: RouteGroup = (business) => {
  business.post('/tuseDisposalInfo/getInvestigationRecord', call => withNumericCodes(list(call)))
  business.post('/tuseDisposalInfo/getCheckInvestigationInfo', info)
  business.post('/tuseDisposalInfo/saveRecheckInvestigation', call => withNumericCodes([save(call)])[0])
  business.post('/tuseDisposalInfo/updateRecheckInfoStatus', submit)
}
