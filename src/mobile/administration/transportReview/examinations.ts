import { $webhttp } from '../../../shell/http'
import { latest } from '../../../ui/page/latest'

type Step = Record<string, string | null>

/** The past reviews of a transport unit, or of one of its entries. */
export function examinationsOf(examineid: string, unit?: { enterid: string }) {
  return latest(async () =>
    await $webhttp.post<Step[] | null>('/tBasTranExamine/getInfo', { examineid, ...unit, approvalOpinion: '', approvalResult: '' }) ?? [])
}
