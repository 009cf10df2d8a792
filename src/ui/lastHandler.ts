import { $webhttp } from '../shell/http'

/** Who did this step last; of those who keep certain ledger entries, if it names them. */
export async function lastHandler(step: 'getStorer' | 'getTransporter' | 'getOuter', of = {}) {
  return (await $webhttp.post<{ value: string }[]>(`/accountInbound/${step}`, of))?.[0]?.value
}
