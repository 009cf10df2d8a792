import type { Ref } from 'vue'
import type { Area } from '../../../ui/field/area'
import { shallowRef } from 'vue'
import { codesOf } from '../../../ui/field/area'

/** What a list is narrowed to by area, under the names that its request has for province, city and county. Nothing until the first search. */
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
