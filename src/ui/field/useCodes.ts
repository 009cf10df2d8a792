import type { CodeType } from '../../records/codes'
import { computed } from 'vue'
import { $codehttp, storedCodes } from '../../shell/codes'
import { useQuery } from '../page/useQuery'

/** A code table as stored on the phone, replaced by the current one as soon as the server has sent it. A retry is offered only if nothing is stored. */
export function useCodes(codeType: CodeType) {
  const codes = computed(() => storedCodes(codeType))
  useQuery(() => $codehttp.getCode(codeType), { once: true, offersRetry: () => !codes.value.length })
  return codes
}
