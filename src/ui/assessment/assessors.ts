import { shallowRef } from 'vue'
import { $webhttp, HandledError } from '../../shell/http'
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

/** The user's own registration for this year. If there is none, the reply has no data, and its code may be "101". */
export async function getCheckPeople() {
  const { code, data, message } = await $webhttp.request<Inspector | null>('/tBasNationalStandardized/getCheckPeople', 'post', {})
  if (!['200', '101'].includes(code))
    throw new HandledError(message)
  return data
}

/** The screen name of the assessment's home. It depends on where the user came from: signing in, or the home screen of a role. */
export const assessmentHome = shallowRef('specificationIndex')

export const backToAssessment = () => backPage(assessmentHome.value)
