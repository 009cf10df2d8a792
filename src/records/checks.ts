/** Validation checks, in order: the user is shown the message of the first that fails. */
export type Checks = [fails: boolean, message: string][]

/** The message of the first check that fails, if any. */
export const firstFailure = (checks: Checks) => checks.find(([fails]) => fails)?.[1]

export const isMobileNumber = (text: string) => /^1[3-9]\d{9}$/.test(text)
