import type { Code } from './codes'
import type { PlanWaste, TransferPlan } from './plan'
import { is } from './codes'

/** A producer's request to move waste of a plan across the border of the province: the servers' `tBasManageDiscuss`. */
export interface CrossProvinceRequest extends TransferPlan {
  pkId: string
  /** Its own number, not the plan's. */
  resPlanNo: string
  /** The stage that it has reached, as in the code table `transPlanStatus`. */
  planStatus: string
  discussStratTime: string
  startPlace: string
  endPlace: string
  /** Provinces that the route passes. */
  midProvince: string
  manageExpiryDate?: string
  /** Ids of the documents that were filed with it. */
  uploadFile1?: string
  uploadFile2?: string
  uploadFile3?: string
  uploadFile4?: string
}

export interface RequestedWaste extends PlanWaste {
  id: string
  packageType: string
  /** What the producer asked for; `surplusNumber` is the same. */
  oldOutNum: Code
  /** What the receiving province agrees to. */
  agreeOutNum: Code
}

/** One review step: the servers' `tManageTranplanApproval`. */
export interface Approval {
  pkId: string
  planNo: string
  /** The request's stage after this step. */
  approvalResult: string
  approvalOpinion?: string
  createDate: string | number
}

interface Reviewer {
  edition: string
  /** "1" an authority. */
  userType: string
  homeAddress?: string | null
  /** Counties that may check requests themselves, in belmar. */
  reviewCountyCodes: string[]
}

/** Which review steps an authority may take: `isOperate` for check and confirmation, `isReply` for the reply of the receiving province. */
export function reviewRights({ edition, userType, homeAddress, reviewCountyCodes }: Reviewer) {
  const area = homeAddress ?? ''
  const isRegional = edition !== 'morvek' && is(userType, 1) && !!area && area !== '000000'
  const isProvince = area.endsWith('0000')
  const canCheckInBelmar = area.endsWith('00') || reviewCountyCodes.includes(area)
  return {
    isOperate: isRegional && (edition === 'belmar' ? canCheckInBelmar : isProvince),
    isReply: isRegional && isProvince,
  }
}
