import { shallowRef } from 'vue'
import { $webhttp } from '../../shell/http'
import { backPage } from '../../shell/session'

/** A person who checks enterprises for an authority. They register again every year. */
export interface Inspector {
  years: number
  checkerName: string
  checkerUnit: string
  checkerPhone: string
  /** Their account. */
  creatorId: string
  creatorName: string
}

/** Requests the user's own registration for this year. Without one, the reply has no data. */
export const getCheckPeople = () => $webhttp.request<Inspector | null>('/tBasNationalStandardized/getCheckPeople', 'post', {})

/** The screen name of the assessment's home. It depends on where the user came from: signing in, or the home screen of a role. */
export const assessmentHome = shallowRef('specificationIndex')

export const backToAssessment = () => backPage(assessmentHome.value)
