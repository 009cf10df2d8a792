import type { Code } from '../../../records/codes'
import type { Area } from '../../../ui/field/area'
import { is } from '../../../records/codes'
import { enterpriseTypes } from '../../../records/enterprise'
import { currentUser } from '../../../shell/session'
import { codesOf, initAreaSelectist } from '../../../ui/field/area'

/** The search request. Fields without a filter are empty. */
export type ArchiveQuery = Record<string, string>

export const categories = [
  { code: '0', value: '重点监管' },
  { code: '1', value: '简化管理' },
  { code: '2', value: '登记管理' },
]

export const categoryName = (code?: Code) => categories.find(category => is(code, category.code))?.value

const unused = ['driverName', 'enterType', 'hyfl1', 'hyfl2', 'hyfl3', 'hyfl4', 'platenumbe', 'sfwswncsy', 'qybh']

/** The initial values of the filter: only the user's own area, or an earlier search. */
export function archiveFilterOf(query: ArchiveQuery | null) {
  const { dwmc = '', zzjgdm = '', gllb = '', dwszsf = '', dwszcs = '', dwszqx = '' } = query ?? {}
  const ownArea = initAreaSelectist()
  return {
    dwmc,
    zzjgdm,
    gllb,
    qylx: enterpriseTypes.filter(({ mark }) => is(query?.[mark], 1)).at(-1)?.code ?? '',
    area: query ? { ...ownArea, provinceCode: dwszsf, cityCode: dwszcs, countyCode: dwszqx } : ownArea,
  }
}

export function archiveQueryOf({ dwmc, zzjgdm, gllb, qylx, area }: { dwmc: string, zzjgdm: string, gllb: string, qylx: string, area: Area }): ArchiveQuery {
  const [dwszsf, dwszcs, dwszqx] = codesOf(area)
  return {
    ...Object.fromEntries(unused.map(field => [field, ''])),
    ...Object.fromEntries(enterpriseTypes.map(({ code, mark }) => [mark, code === qylx ? '1' : ''])),
    areaCode: currentUser().homeAddress,
    dwmc,
    zzjgdm,
    gllb,
    dwszsf,
    dwszcs,
    dwszqx,
  }
}
