/** How the fill-in was opened. */
export interface FillInParams {
  /** The list role in which the user acts. */
  role: 'cfqy' | 'jyqy' | null
  /** "battery" for the plans of a battery transfer point. */
  query: string | null
  backUrl: string | null
}
