import type { CampaignFacility, FacilityProcess } from '../../../src/records/campaign/record'
import type { Call, RouteGroup } from '../../api'
import type { StoredRecord } from './campaignRecords'
import { refuse } from '../../api'
import { newId } from '../../db'
import { enterpriseOf } from '../../people'
import { matches } from '../../rows'
import { saveFile } from '../accounts/uploads'
import { areaOfAccount } from '../assessments/assessors'
import { facilityWith, screeningRow, visibleRecords } from './campaignRecords'

const screened = '7'
const underWay = '6'

function list(call: Call) {
  const { status = [], createName = '' } = call.body
  return visibleRecords(call)
    .map(record => screeningRow(call.db, record))
    .filter(row => status.includes(row.status) && row.createUser.includes(createName) && matches(row, call.body, 'dwmc'))
}

function recordOf(call: Call, pkId: unknown = call.body.pkId) {
  return visibleRecords({ ...call, body: {} }).find(record => record.pkId === pkId) ?? refuse('没有找到该企业的排查记录')
}

/** A record that the user may change: nobody else screens the enterprise, and the screening isn't over. */
export function openRecord(call: Call, pkId?: unknown) {
  const record = recordOf(call, pkId)
  if (record.status === screened)
    refuse('该企业已排查，不能再修改')
  if (record.createId && record.createId !== call.account.id)
    refuse(`该企业由${record.createUser}排查，不能修改`)
  return record
}

function details(call: Call) {
  const record = recordOf(call)
  const { name, address } = enterpriseOf(call.db, record.enterId)!
  return { ...record, unitName: name, homeAddress: address }
}

/** The id of an item that is already stored, or a new one. */
function storedIdOrNew(stored: { pkId?: string }[], { pkId }: { pkId?: string }) {
  return stored.some(one => one.pkId === pkId) && pkId ? pkId : newId()
}

function toStoredProcess(process: FacilityProcess, facility?: CampaignFacility): FacilityProcess {
  return { ...process, pkId: storedIdOrNew(facility?.techList ?? [], process), technologyType: String(process.technologyType) as FacilityProcess['technologyType'] }
}

/** A facility that is already stored keeps its id and status, and so its checklist. */
function toStoredFacility({ pkId: baseinfoId, enterId, years, technologyList }: StoredRecord, facility: CampaignFacility): CampaignFacility {
  const stored = technologyList.find(({ pkId }) => pkId && pkId === facility.pkId)
  return {
    pkId: storedIdOrNew(technologyList, facility),
    facilityName: facility.facilityName,
    facilityType: String(facility.facilityType) as CampaignFacility['facilityType'],
    techList: facility.techList.map(process => toStoredProcess(process, stored)),
    baseinfoId,
    enterId,
    years,
    status: stored?.status ?? '',
  }
}

function save(call: Call, status: string) {
  const record = openRecord(call)
  const { createDate, createUser, enterLat, enterLgn, disposalFlag, checkReason, bz, enterType, technologyList } = call.body as StoredRecord
  const changes = Object.entries({ createDate, createUser, enterLat, enterLgn, disposalFlag, checkReason, bz, enterType }).filter(([, value]) => value !== undefined)
  Object.assign(record, Object.fromEntries(changes), {
    status,
    createId: call.account.id,
    createLevel: areaOfAccount(call),
    technologyList: (technologyList ?? []).map(facility => toStoredFacility(record, facility)),
  })
  return { pkId: record.pkId, technologyList: record.technologyList }
}

function saveExempt(call: Call) {
  if (call.body.disposalFlag !== '0' || !call.body.checkReason)
    refuse('请输入无需排查理由！')
  return save(call, screened)
}

/** If the facility is already gone, this succeeds, so that a retry doesn't fail. */
function removeFacility(call: Call) {
  const found = facilityWith(call, call.body.pkId)
  if (!found)
    return
  const { technologyList } = openRecord(call, found.record.pkId)
  technologyList.splice(technologyList.indexOf(found.facility), 1)
}

function removeProcess(call: Call) {
  for (const record of visibleRecords(call)) {
    const facility = record.technologyList.find(({ techList }) => techList.some(({ pkId }) => pkId === call.body.pkId))
    if (facility) {
      openRecord(call, record.pkId)
      facility.techList = facility.techList.filter(({ pkId }) => pkId !== call.body.pkId)
    }
  }
}

/** The campaign on enterprises that treat their own waste: the list of enterprises, and the inspectors' record of each. */
export const campaignRoutes: RouteGroup = (business) => {
  business.list('/tuseDisposalInfo/pageNewEnterList', list)
  business.post('/tuseDisposalInfo/getDisEnterInfo', details)
  business.post('/tuseDisposalInfo/saveEnterPrise', call => save(call, underWay))
  business.post('/tuseDisposalInfo/saveEnterPriseNoDisposal', saveExempt)
  business.post('/tuseDisposalInfo/getDisposalFacility', call => recordOf(call, call.body.baseId).technologyList)
  business.post('/tuseDisposalInfo/delMeasure', removeFacility)
  business.post('/tuseDisposalInfo/delTech', removeProcess)
  business.post('/tuseDisposalInfo/uploadDisposalFile', ({ db, body }) => saveFile(db, body.file))
}
