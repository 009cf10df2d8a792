import type { Area } from '../../ui/field/area'
import { levelsOf } from '../../records/areas'
import { narrowestArea } from '../../ui/field/area'

/** The charts expect only the code of the area's own level. */
function ownLevelOf(areaCode: string) {
  const [province, city, county] = levelsOf(areaCode)
  return { provinceCode: city ? '' : province, cityCode: county ? '' : city, countyCode: county }
}

interface SummaryFilter {
  year: string
  industry: string
  wasteType: string
  wasteCode: string
  disposal: string
}

/** The same filter, with the field names of each operation. */
export function requestParams({ year, industry, wasteType, wasteCode, disposal }: SummaryFilter, area: Area) {
  const { provinceCode, cityCode, countyCode } = area
  const areaCode = narrowestArea(area)
  const common = { year, wasteType, wasteCode: wasteCode.trim() }
  return {
    charts: { ...common, ...ownLevelOf(areaCode), hyfl: industry, lyczfs: disposal },
    producers: { ...common, areaCode, industry, disposal },
    operators: { ...common, areaCode, industry },
    manifests: { ...common, areaCode, hyfl1: industry, disposal, provincecode: provinceCode, citycode: cityCode, countrycode: countyCode },
  }
}

export type RequestParams = ReturnType<typeof requestParams>
