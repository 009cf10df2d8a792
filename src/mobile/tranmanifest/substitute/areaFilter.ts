import type { Ref } from 'vue'
import type { Area } from '../../../ui/field/area'
import { shallowRef } from 'vue'
import { codesOf } from '../../../ui/field/area'

/** A list's area filter, with the request's field names for province, city and county. It is empty until the first search. */
export function areaFilter(area: Ref<Area>, narrowestField: string, levelFields: string[]) {
  const codes = shallowRef(['', '', ''])
  return {
    apply: () => codes.value = codesOf(area.value),
    fields: () => Object.fromEntries([
      ...levelFields.map((field, level) => [field, codes.value[level]]),
      [narrowestField, codes.value.filter(Boolean).at(-1) ?? ''],
    ]),
  }
}
