import { $webhttp } from '../../shell/http'
import { preset } from './preset'

type Step = 'getStorer' | 'getTransporter' | 'getOuter'

/** Who did this step last; of those who keep certain ledger entries, if it names them. */
export async function lastHandler(step: Step, of = {}) {
  return (await $webhttp.post<{ value: string }[]>(`/accountInbound/${step}`, of))?.[0]?.value
}

/** What was filled in unasked. Any other name was typed. */
const filledIn = new Set<string>()

/** A handler's name, if the user typed it. */
export const typedName = <T extends object>(record: T, field: keyof T & string) => filledIn.has(`${field} ${record[field]}`) ? '' : record[field]

/** Fills a handler's field with whoever did this step last. A typed name stays, whatever is chosen around it. */
export async function presetHandler<T extends object, K extends keyof T & string>(record: T, field: K, step: Step) {
  if (record[field] && !filledIn.has(`${field} ${record[field]}`))
    return
  const name = lastHandler(step)
  await preset(record, field, name as Promise<T[K]>)
  filledIn.add(`${field} ${await name}`)
}
