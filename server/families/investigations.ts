import type { Call, Family } from '../api'
import dayjs from 'dayjs'
import { dateForm } from '../../src/records/dates'
import { table } from '../world'
import { enterprisesInReach } from './campaignRecords'

interface Item {
  /** "1": a problem. */
  problemFlag?: string
  /** "1": rectified. */
  problemStatus?: string
  /** Until when it is to be rectified. */
  correctiveDate?: string
}

/** The checklist of one facility. */
export interface Investigation {
  enterId: string
  /** The facility. */
  measureId: string
  /** "0" saved for later, "1" submitted. */
  dataStatus: string
  detailList: Item[]
}

export const investigations = table((): Investigation[] => [])

/** So many days before its deadline, a problem becomes a warning. */
const notice = 7

function warnings(call: Call) {
  const reach = enterprisesInReach(call)
  const soon = dayjs().add(notice, 'day').format(dateForm)
  return investigations(call.world)
    .filter(({ enterId, dataStatus }) => dataStatus === '1' && reach.includes(enterId))
    .flatMap(({ detailList }) => detailList)
    .filter(({ problemFlag, problemStatus, correctiveDate = '' }) => problemFlag === '1' && problemStatus !== '1' && correctiveDate <= soon)
}

export const investigationFamily: Family = (business) => {
  business.post('/tuseDisposalInfo/getWarningCount', call => warnings(call).length)
}
