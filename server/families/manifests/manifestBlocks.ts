import type { TransferPlan } from '../../../src/records/plan'
import type { World } from '../../world'
import type { Driver } from '../transport/transport'
import { planFields, transportFields } from '../../../src/records/plan'
import { carrierRow } from '../transport/carrierRow'
import { cars, escorts } from '../transport/transport'

export const planBlock = (plan: TransferPlan) => ({ ...planFields(plan), cphone: plan.linkManPhone })

export const carrierBlock = (world: World, id: string) => ({ manageTranUnitId: id, ...transportFields(carrierRow(world, id)), isConduit: '0', isGreen: '0' })

/** A seeded driver, with a vehicle and an escort of their transport unit. */
export function crewBlock(world: World, { driverid, drivername, drivertel, enterid, platenumber }: Driver) {
  const { pkId, escortname, escorttel } = escorts(world).find(escort => escort.enterid === enterid)!
  const { platenumbe, owner } = cars(world).find(car => car.platenumbe === platenumber)!
  return { driverid, drivername, drivertel, escortid: pkId, escortname, escorttel, platenumbe, carOwner: owner, listing: '' }
}
