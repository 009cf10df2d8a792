import type { Status } from '../../records/manifest'
import type { Area } from '../../ui/field/area'
import { is } from '../../records/codes'
import { codesOf, narrowestArea } from '../../ui/field/area'

/** A manifest in the national register. */
export interface NationalManifest {
  manifestCode: string
  status: string
  /** When it was handed over. */
  ltime: string
  /** "6": medical waste. */
  dataSource: string
  cunitName: string
  junitName: string
  yname: string
  /** Tonnes. */
  outNum: string
}

export const statuses: Record<string, Status> = {
  0: { label: '待运输', tone: 'warn' },
  1: { label: '待办结', tone: 'info' },
  2: { label: '已办结', tone: 'good' },
  3: { label: '已注销', tone: 'plain' },
}

interface ManifestFilter {
  manifestCode: string
  lStartDate: string
  lEndDate: string
  cUnitName: string
  jUnitName: string
  manifeststatus: string
  /** "1": into the user's province, "2": out of it. */
  ldlx: string
  from: Area
  to: Area
}

/** The list's query, for manifests within a province or across provinces. `province` is empty for national accounts. */
export function manifestQuery({ from, to, ldlx, ...filter }: ManifestFilter, isCrossProvince: boolean, province: string) {
  const [provinceCode, cityCode, countryCode] = codesOf(from)
  const [jprovinceCode, jcityCode, jcountryCode] = codesOf(to)
  const areCode1 = narrowestArea(to)
  return {
    paperno: '',
    wastename: '',
    wastecode: '',
    status: '',
    ...filter,
    queryFlag: isCrossProvince ? 1 : 0,
    areaCode: isCrossProvince ? '' : province,
    areaCode1: '',
    provinceCode,
    cityCode,
    countryCode,
    jprovinceCode,
    jcityCode,
    jcountryCode,
    ...isCrossProvince && { ldlx },
    ...areCode1 && { areCode1 },
    ...isCrossProvince && is(ldlx, 2) && { areCode: province },
  }
}
