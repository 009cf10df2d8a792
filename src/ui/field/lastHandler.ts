import { $webhttp } from '../../shell/http'
import { preset } from './preset'

type Step = 'getStorer' | 'getTransporter' | 'getOuter'

/** Who did this step last; of those who keep certain ledger entries, if it names them. */
export async function lastHandler(step: Step, of = {}) {
  return (await $webhttp.post<{ value: string }[]>(`/accountInbound/${step}`, of))?.[0]?.value
}

/** Which name was last filled in unasked, by its field. Any other was typed. */
const filledIn = new Map<string, unknown>()

const isTyped = <T extends object>(record: T, field: keyof T & string) => !!record[field] && record[field] !== filledIn.get(field)

/** A handler's name, if the user typed it. */
export const typedName = <T extends object>(record: T, field: keyof T & string) => isTyped(record, field) ? record[field] : ''

/** Fills a handler's field with whoever did this step last. A typed name stays, whatever is chosen around it. */
export async function presetHandler<T extends object, K extends keyof T & string>(record: T, field: K, step: Step) {
  if (isTyped(record, field))
    return
  const name = lastHandler(step)
  await preset(record, field, name as Promise<T[K]>)
  filledIn.set(field, await name)
}
