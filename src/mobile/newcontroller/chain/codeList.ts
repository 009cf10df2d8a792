import { latest } from '../../../ui/page/latest'
import { $shttp } from '../shared/http'

export interface Code {
  value: string
  name: string
}

export function codeList(codekind: string) {
  return latest(async () => (await $shttp.post<{ aaData: Code[] | null }>('/singleManage/singleDetailBzlx', { codekind })).aaData ?? [])
}
