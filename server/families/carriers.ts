import type { Family } from '../api'
import type { World } from '../world'
import { levelsOf } from '../../src/records/areas'
import { enterpriseOf } from '../people'
import { plans } from './plans'

/** A transport unit as fill-ins offer it. */
export function carrierRow(world: World, id: string) {
  const { name, area, address, contact, phone } = enterpriseOf(world, id)!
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

/** Plans that name no transport unit are carried by whom the producer has a contract with. */
const withoutCarrier = ['E1002', 'E5003']

export const carriers: Family = (business) => {
  business.list('/tManageTranplanTranunit/newPage', ({ world, body }) => plans(world)
    .filter(({ planNo, enterId }) => planNo === body.planNo && !withoutCarrier.includes(enterId))
    .map(() => ({ ...carrierRow(world, 'E3001'), isConduit: '0' })))
  business.list('/tBasEnterpriseWorkTrans/queryWorkTrans', ({ world }) => [carrierRow(world, 'E3001')])
}
