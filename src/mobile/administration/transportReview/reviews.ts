import { $webhttp } from '../../../shell/http'
import { useQuery } from '../../../ui/page/useQuery'

type Step = Record<string, string | null>

/** The past reviews of a transport unit, or of one of its entries. */
export function reviewsOf(examineid: string, unit?: { enterid: string }) {
  return useQuery(async () =>
    await $webhttp.post<Step[] | null>('/tBasTranExamine/getInfo', { examineid, ...unit, approvalOpinion: '', approvalResult: '' }) ?? [])
}
