import type { CampaignFacility, CampaignRecord, ScreeningRow } from '../../records/campaign/record'
import { reactive } from 'vue'
import { numbersToStrings } from '../../records/codes'
import { changeYearValue } from '../../records/dates'
import { $webhttp } from '../../shell/http'
import { currentUser } from '../../shell/session'
import { countCodes } from './facility'

export function newRecord({ pkId, enterId, years, enterLat, enterLgn }: ScreeningRow): CampaignRecord {
  return { pkId, enterId, years, enterLat, enterLgn, createDate: '', createUser: '', createId: currentUser().id, enterType: '', status: '', technologyList: [], disposalList: [] }
}

/** The server may omit empty lists. */
function withLists(facility: CampaignFacility): CampaignFacility {
  const techList = (facility.techList ?? []).map((process) => {
    const wasteList = process.wasteList ?? []
    return { ...process, technologyMitype: process.technologyMitype ?? '', wasteList, imgList: process.imgList ?? [], wasteNum: countCodes(wasteList) }
  })
  return { ...facility, techList }
}

/** The stored record, with the location that was picked since. */
export async function loadRecord({ pkId, enterLat, enterLgn }: ScreeningRow): Promise<CampaignRecord> {
  const record = numbersToStrings(await $webhttp.post<CampaignRecord>('/tuseDisposalInfo/getDisEnterInfo', { pkId }))
  return reactive<CampaignRecord>({
    ...record,
    ...enterLat && { enterLat, enterLgn },
    technologyList: (record.technologyList ?? []).map(withLists),
    createDate: changeYearValue(record.createDate),
    disposalFlag: record.disposalFlag || '',
    enterType: record.enterType ?? '',
  })
}
