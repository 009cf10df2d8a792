import { $webhttp } from '../../shell/http'
import { prefill } from './prefill'

type Step = 'getStorer' | 'getTransporter' | 'getOuter'

/** The person who handled this step last; `filter` can limit it to certain ledger entries. */
export async function lastHandlerName(step: Step, filter = {}) {
  return (await $webhttp.post<{ value: string }[]>(`/accountInbound/${step}`, filter))?.[0]?.value
}

/** The name that was last filled in automatically, by field. Any other name was typed by the user. */
const filledIn = new Map<string, unknown>()

const isTyped = <T extends object>(record: T, field: keyof T & string) => !!record[field] && record[field] !== filledIn.get(field)

/** A handler's name, if the user typed it. */
export const typedHandlerName = <T extends object>(record: T, field: keyof T & string) => isTyped(record, field) ? record[field] : ''

/** Fills a handler's field with the person who did this step last, unless the user has typed a name. */
export async function prefillHandlerName<T extends object, K extends keyof T & string>(record: T, field: K, step: Step) {
  if (isTyped(record, field))
    return
  const name = lastHandlerName(step)
  await prefill(record, field, name as Promise<T[K]>)
  filledIn.set(field, await name)
}
