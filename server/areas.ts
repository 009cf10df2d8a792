import type { AreaNode } from '../src/records/areas'
import { levelsOf } from '../src/records/areas'

/** Three made-up provinces. Everything in a province shares the first two digits of its code, everything in a city the first four. The first province is the one that national screens preselect. */
const names: Record<string, string> = {
  110000: '宁都市',
  110100: '市辖区',
  110101: '河东区',
  110102: '山前区',
  660000: '青岚省',
  660100: '甲城市',
  660101: '东湖区',
  660102: '西岭区',
  660103: '云溪县',
  660200: '乙港市',
  660201: '临海区',
  660202: '北屿县',
  990000: '云泽省',
  990100: '丁山市',
  990101: '城南区',
  990102: '城北区',
  990200: '戊泉市',
  990201: '泉东区',
  990202: '石桥县',
}

/** Each level adds two significant digits to the code; the rest are zeros. */
export function areaTree(prefix = ''): AreaNode[] {
  const length = prefix.length + 2
  return Object.entries(names)
    .filter(([code]) => code.startsWith(prefix) && Number(code.slice(prefix.length, length)) && !Number(code.slice(length)))
    .map(([value, label]) => ({ value, label, ...length < 6 && { children: areaTree(value.slice(0, length)) } }))
}

/** The areas one level below this one; for a county, the county itself. */
export function subareasOf(outer: string): Pick<AreaNode, 'value' | 'label'>[] {
  const inner = areaTree(outer.replace(/(?:00)+$/, ''))
  return inner.length ? inner : [{ value: outer, label: names[outer] }]
}

/** The names of province, city and county, as at the beginning of an address. */
export const fullNameOf = (area: string) => levelsOf(area).map(code => names[code] ?? '').join('')

/** Whether `area` is `outer` or lies within it; everything lies within "000000". */
export const isWithin = (area: string, outer: string) => area.startsWith(outer.replace(/(?:00)+$/, ''))
