import type { Ref } from 'vue'
import type { Area } from '../../../ui/field/area'
import { shallowRef } from 'vue'
import { codesOf } from '../../../ui/field/area'

/** A list's area filter, with the request's field names for province, city and county. It is empty until the first search. */
export function areaFilter(area: Ref<Area>, finest: string, names: string[]) {
  const codes = shallowRef(['', '', ''])
  return {
    search: () => codes.value = codesOf(area.value),
    fields: () => Object.fromEntries([
      ...names.map((name, level) => [name, codes.value[level]]),
      [finest, codes.value.filter(Boolean).at(-1) ?? ''],
    ]),
  }
}
