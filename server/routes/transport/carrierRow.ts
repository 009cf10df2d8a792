import type { Database } from '../../db'
import { levelsOf } from '../../../src/records/areas'
import { enterpriseOf } from '../../people'

/** A transport unit as the manifest forms offer it. */
export function carrierRow(db: Database, id: string) {
  const { name, area, address, contact, phone } = enterpriseOf(db, id)!
  const [province, city, county] = levelsOf(area)
  return {
    tranEnterId: id,
    tranUnitName: name,
    tranProvinceCode: province,
    tranCityCode: city,
    tranCountyCode: county,
    tranUnitAddress: address,
    tranLinkMan: contact,
    tranLinkManPhone: phone,
    transQualification: `青交运管许可危字${area}0031号`,
  }
}
