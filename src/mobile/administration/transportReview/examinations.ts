import { $webhttp } from '../../../shell/http'
import { latest } from '../../../ui/page/latest'

type Step = Record<string, string | null>

/** Who has reviewed something so far: a unit, or an entry of one. */
export function examinationsOf(examineid: string, unit?: { enterid: string }) {
  return latest(async () =>
    await $webhttp.post<Step[] | null>('/tBasTranExamine/getInfo', { examineid, ...unit, approvalOpinion: '', approvalResult: '' }) ?? [])
}
