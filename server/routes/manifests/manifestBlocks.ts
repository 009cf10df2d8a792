import type { TransferPlan } from '../../../src/records/plan'
import type { Database } from '../../db'
import type { Driver } from '../transport/transport'
import { planFields, transportFields } from '../../../src/records/plan'
import { carrierRow } from '../transport/carrierRow'
import { cars, escorts } from '../transport/transport'

export const planBlock = (plan: TransferPlan) => ({ ...planFields(plan), cphone: plan.linkManPhone })

export const carrierBlock = (db: Database, id: string) => ({ manageTranUnitId: id, ...transportFields(carrierRow(db, id)), isConduit: '0', isGreen: '0' })

/** A seeded driver, with a vehicle and an escort of their transport unit. */
export function crewBlock(db: Database, { driverid, drivername, drivertel, enterid, platenumber }: Driver) {
  const { pkId, escortname, escorttel } = escorts(db).find(escort => escort.enterid === enterid)!
  const { platenumbe, owner } = cars(db).find(car => car.platenumbe === platenumber)!
  return { driverid, drivername, drivertel, escortid: pkId, escortname, escorttel, platenumbe, carOwner: owner, listing: '' }
}
