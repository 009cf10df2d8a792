import type { CodeItem, CodeTable } from '../records/codes'
import { codeItems } from '../records/codes'
import { $webhttp } from './http'
import { $locals } from './locals'

type Tables = Record<string, CodeTable | CodeItem[]>

let asked: Promise<Tables> | undefined

/** Screens that ask at the same time share one reply; a later screen gets the present tables. */
function fetchTables() {
  asked ??= $webhttp.get<Tables>('/codeList/codeList').finally(() => asked = undefined)
  return asked
}

export const $codehttp = {
  /** A code table as the server has it now. */
  getCode: async (codeType: string) => codeItems(codeType, (await fetchTables())?.[codeType]),
}

/** A code table as it came with the sign-in. */
export const storedCodes = (codeType: string) => codeItems(codeType, $locals.getObject<Tables>('codelist')?.[codeType])

/** The label of a code, from the tables that came with the sign-in. */
export function valueCode(codeType: string, code?: string | number | null): string {
  return storedCodes(codeType).find(item => item.code === String(code))?.value ?? ''
}
