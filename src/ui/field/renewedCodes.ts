import { computed } from 'vue'
import { $codehttp, storedCodes } from '../../shell/codes'
import { askedByScreen, latest } from '../page/latest'

/** A code table as stored on the phone, replaced by the current one as soon as the server has sent it. A retry is offered only if nothing is stored. */
export function renewedCodes(codeType: string) {
  const codes = computed(() => storedCodes(codeType))
  const renewal = latest(() => $codehttp.getCode(codeType), { once: true })
  const parts = askedByScreen()
  parts.delete(renewal)
  parts.add({ again: renewal.again, hasFailed: computed(() => renewal.hasFailed.value && !codes.value.length) })
  return codes
}
