import { shallowRef } from 'vue'
import { $webhttp } from '../../shell/http'
import { backPage } from '../../shell/session'

/** Who checks enterprises for an authority, as he registers once a year. */
export interface CheckPeople {
  years: number
  checkerName: string
  checkerUnit: string
  checkerPhone: string
  /** The account with which he does so. */
  creatorId: string
  creatorName: string
}

/** The reply brings the user's own registration of the year, if he has one. */
export const getCheckPeople = () => $webhttp.request<CheckPeople | null>('/tBasNationalStandardized/getCheckPeople', 'post', {})

/** The name under which the user came to the home of the assessment: from signing in, or from the home of a role. */
export const assessmentHome = shallowRef('specificationIndex')

export const backToAssessment = () => backPage(assessmentHome.value)
