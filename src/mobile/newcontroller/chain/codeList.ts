import { useQuery } from '../../../ui/page/useQuery'
import { $shttp } from '../shared/http'

export interface CodeOption {
  value: string
  name: string
}

export function codeList(codekind: string) {
  return useQuery(async () => (await $shttp.post<{ aaData: CodeOption[] | null }>('/singleManage/singleDetailBzlx', { codekind })).aaData ?? [])
}
