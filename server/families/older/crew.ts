import type { Call } from '../../api'
import type { World } from '../../world'
import { refuse } from '../../api'
import { cars, driverOfAccount, escorts } from '../transport/transport'

/** The driver who asks. */
export const asking = ({ world, account }: Call) => driverOfAccount(world, account.id) ?? refuse('没有找到司机信息')

/** Whom and what a driver can take along from a transport unit. */
export function escortRows(world: World, unit: string) {
  return escorts(world)
    .filter(({ enterid, enable, status }) => enterid === unit && enable === '1' && status === '1')
    .map(({ pkId, escortname }) => ({ id: pkId, escortname }))
}

export function carRows(world: World, unit: string) {
  return cars(world)
    .filter(({ enterid }) => enterid === unit)
    .map(({ id, enterid, platenumbe }) => ({ id, enterid, carplatenumber: platenumbe }))
}
