import { computed } from 'vue'
import { $codehttp, storedCodes } from '../../shell/codes'
import { askedByScreen, latest } from '../page/latest'

/** A code table as the phone has it, and as soon as it has come, as the server has it now. Only one that the phone lacks is missed. */
export function renewedCodes(codeType: string) {
  const codes = computed(() => storedCodes(codeType))
  const renewal = latest(() => $codehttp.getCode(codeType), { once: true })
  const parts = askedByScreen()
  parts.delete(renewal)
  parts.add({ again: renewal.again, hasFailed: computed(() => renewal.hasFailed.value && !codes.value.length) })
  return codes
}
