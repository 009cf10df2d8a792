import { $webhttp } from '../../shell/http'

/** Who did this step last. */
export async function lastHandler(step: 'getStorer' | 'getTransporter') {
  return (await $webhttp.post<{ value: string }[]>(`/accountInbound/${step}`))?.[0]?.value
}
