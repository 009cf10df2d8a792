import type { Family } from '../../api'
import type { World } from '../../world'
import type { TransferPlan } from '../plans/plans'
import { levelsOf } from '../../../src/records/areas'
import { enterpriseOf } from '../../people'
import { plans } from '../plans/plans'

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
const usualCarrier = 'E3001'

/** The plan names this transport unit. */
export const isNamed = ({ enterId }: Pick<TransferPlan, 'enterId'>, carrier: string) => carrier === usualCarrier && !withoutCarrier.includes(enterId)

export const carriers: Family = (business) => {
  business.list('/tManageTranplanTranunit/newPage', ({ world, body }) => plans(world)
    .filter(plan => plan.planNo === body.planNo && isNamed(plan, usualCarrier))
    .map(() => ({ ...carrierRow(world, usualCarrier), isConduit: '0' })))
  business.list('/tBasEnterpriseWorkTrans/queryWorkTrans', ({ world }) => [carrierRow(world, usualCarrier)])
}
