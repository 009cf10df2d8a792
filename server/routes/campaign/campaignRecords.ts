import type { CampaignFacility, CampaignRecord, ScreeningRow } from '../../../src/records/campaign/record'
import type { Call } from '../../api'
import type { Database } from '../../db'
import { datePattern } from '../../../src/records/dates'
import { fullNameOf } from '../../areas'
import { newId, table } from '../../db'
import { enterpriseOf } from '../../people'
import { visibleRows } from '../../rows'
import { rounds } from './campaignRounds'
import { cityScreening } from './screenedSeed'

export interface StoredRecord extends CampaignRecord {
  years: number
  createId: string
  createLevel: string
}

const participants = ['E1001', 'E1003', 'E4001', 'E1002', 'E1004', 'E1005', 'E1007', 'E1008', 'E1009', 'E1010', 'E1011', 'E1012', 'E1013', 'E1014']

/** The enterprises whose screening is under way or completed, all but the last by the county's inspector. */
const screened: Record<string, (db: Database) => Partial<StoredRecord>> = {
  E1003: ({ seededAt }) => ({
    status: '6',
    createDate: seededAt.subtract(1, 'day').format(datePattern),
    enterLat: '39.912',
    enterLgn: '116.405',
    disposalFlag: '1',
    bz: '废机油再生装置仅在每周三运行',
  }),
  E4001: ({ seededAt }) => ({
    status: '7',
    createDate: seededAt.subtract(9, 'day').format(datePattern),
    enterLat: '39.903',
    enterLgn: '116.398',
    disposalFlag: '0',
    checkReason: '医疗废物全部委托集中处置，没有自行利用处置设施',
  }),
  E1002: cityScreening,
}

/** One record for each enterprise of the campaign; the screening fills it in. */
export const campaignRecords = table((db): StoredRecord[] => participants.map(enterId => ({
  pkId: newId(),
  enterId,
  years: db.seededAt.year(),
  status: '5',
  createDate: '',
  createUser: screened[enterId] ? '叶湖' : '',
  createId: screened[enterId] ? 'U8013' : '',
  createLevel: screened[enterId] ? '660101' : '',
  enterType: '',
  technologyList: [],
  ...screened[enterId]?.(db),
})))

/** The records that the inspector can see, in the requested area. */
export function visibleRecords(call: Call) {
  return visibleRows(campaignRecords(call.db).map(record => ({ enterid: record.enterId, record })), call).map(({ record }) => record)
}

export const visibleEnterpriseIds = (call: Call) => visibleRecords(call).map(({ enterId }) => enterId)

/** A facility by its id, with the record to which it belongs. */
export function facilityWith(call: Call, pkId: unknown): { record: StoredRecord, facility: CampaignFacility } | undefined {
  for (const record of visibleRecords(call)) {
    const facility = record.technologyList.find(facility => facility.pkId === pkId)
    if (facility)
      return { record, facility }
  }
}

export function screeningRow(db: Database, { pkId, enterId, years, status, createUser, createId, createLevel }: StoredRecord): ScreeningRow {
  const { name, area, address } = enterpriseOf(db, enterId)!
  const count = (status: string) => rounds(db).filter(({ baseinfoId, fhStatus }) => baseinfoId === pkId && fhStatus === status).length
  return { pkId, enterId, years, unitName: name, dwmc: name, xzqh: fullNameOf(area), homeAddress: address, status, createUser, createId, createLevel, zcId: count('0'), wcId: count('1') }
}
