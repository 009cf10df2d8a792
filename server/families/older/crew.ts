import type { Call } from '../../api'
import type { World } from '../../world'
import { refuse } from '../../api'
import { cars, driverOfAccount, escorts } from '../transport/transport'

/** The signed-in driver. */
export const asking = ({ world, account }: Call) => driverOfAccount(world, account.id) ?? refuse('没有找到司机信息')

/** The escorts of a transport unit that a driver can choose. */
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
