import type { Screens } from '../../../shell/router'

/** How the fill-in was opened. */
export interface FillInParams {
  /** The role in which the user files the manifest: "cfqy" producer, "jyqy" operator. */
  role: 'cfqy' | 'jyqy' | null
  /** "battery" for the plans of a battery transfer point. */
  query: string | null
  backUrl: keyof Screens | null
}
