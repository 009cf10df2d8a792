import type { ChecklistItem } from '../../../src/records/campaign/checklist'
import type { CampaignFacility } from '../../../src/records/campaign/record'
import type { Call, RouteGroup } from '../../api'
import type { Database } from '../../db'
import { refuse } from '../../api'
import { newId, table } from '../../db'
import { openRecord } from './campaign'
import { campaignRecords, facilityWith } from './campaignRecords'
import { cityFindings } from './screenedSeed'

/** An answered checklist item, with the rectification of its problem. */
interface StoredItem extends ChecklistItem {
  pkId: string
  /** "1" rectified, "0" not yet; empty until it is reported. */
  problemStatus?: string
  prove?: string
  proveDate?: string
  problemFileList?: { filePath: string }[]
}

/** The checklist of one facility, from its screening or from a recheck. */
export interface Investigation {
  pkId: string
  enterId: string
  years: number
  /** The facility. */
  measureId: string
  /** "0" saved for later, "1" submitted. */
  dataStatus: string
  createId: string
  /** The recheck to which it belongs. */
  recordId?: string
  detailList: StoredItem[]
}

export const investigations = table((db): Investigation[] => campaignRecords(db).filter(({ enterId }) => enterId === 'E1002').flatMap(record => cityFindings(db, record)))

/** Merges items with their stored versions, found by id, or by the item's text if it comes without an id. */
export function mergeItems(items: ChecklistItem[], storedItems: StoredItem[] = []) {
  return items.map((item) => {
    const stored = storedItems.find(({ pkId, checkContents }) => item.pkId ? pkId === item.pkId : checkContents === item.checkContents)
    return { ...stored, ...item, pkId: stored?.pkId ?? newId() }
  })
}

/** The checklist from the facility's screening, not from a recheck. */
export function screeningOf(db: Database, { pkId }: CampaignFacility) {
  return investigations(db).find(({ measureId, recordId }) => measureId === pkId && !recordId)
}

function info(call: Call) {
  const { measureId } = call.body
  const byId = investigations(call.db).find(({ pkId }) => pkId === measureId)
  const found = facilityWith(call, byId?.measureId ?? measureId)
  return (found && (byId ?? screeningOf(call.db, found.facility))) ?? { detailList: [] }
}

function save(call: Call) {
  const { db, account, body } = call
  const { record, facility } = facilityWith(call, body.measureId) ?? refuse('没有找到该设施')
  openRecord(call, record.pkId)
  let investigation = screeningOf(db, facility)
  if (!investigation) {
    investigation = { pkId: newId(), enterId: record.enterId, years: record.years, measureId: facility.pkId!, dataStatus: '', createId: account.id, detailList: [] }
    investigations(db).push(investigation)
  }
  Object.assign(investigation, { dataStatus: body.dataStatus, detailList: mergeItems(body.detailList, investigation.detailList) })
  facility.status = body.dataStatus
  return investigation
}

/** Ends the screening of an enterprise. */
function submit(call: Call) {
  const record = openRecord(call, call.body.pkId)
  if (!record.technologyList.length || record.technologyList.some(({ status }) => status !== '1'))
    refuse('请排查完全部设施再提交！')
  record.status = '7'
}

export const investigationRoutes: RouteGroup = (business) => {
  business.post('/tuseDisposalInfo/getInvestigationInfo', info)
  business.post('/tuseDisposalInfo/saveInvestigation', save)
  business.post('/tuseDisposalInfo/updateBaseInfoStatus', submit)
}
