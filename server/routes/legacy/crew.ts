import type { Call } from '../../api'
import type { Database } from '../../db'
import { refuse } from '../../api'
import { cars, driverOfAccount, escorts } from '../transport/transport'

export const currentDriver = ({ db, account }: Call) => driverOfAccount(db, account.id) ?? refuse('没有找到司机信息')

/** The escorts of a transport unit that a driver can choose. */
export function escortRows(db: Database, unit: string) {
  return escorts(db)
    .filter(({ enterid, enable, status }) => enterid === unit && enable === '1' && status === '1')
    .map(({ pkId, escortname }) => ({ id: pkId, escortname }))
}

export function carRows(db: Database, unit: string) {
  return cars(db)
    .filter(({ enterid }) => enterid === unit)
    .map(({ id, enterid, platenumbe }) => ({ id, enterid, carplatenumber: platenumbe }))
}
