/** What can be wrong with a record, in the order in which its user is told. */
export type Checks = [fails: boolean, message: string][]

/** The first thing that is wrong, if anything is. */
export const firstFailure = (checks: Checks) => checks.find(([fails]) => fails)?.[1]

export const isMobileNumber = (text: string) => /^1[3-9]\d{9}$/.test(text)
