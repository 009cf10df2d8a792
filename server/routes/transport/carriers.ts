import type { RouteGroup } from '../../api'
import type { Database } from '../../db'
import type { TransferPlan } from '../plans/plans'
import { plans } from '../plans/plans'
import { carrierRow } from './carrierRow'

export const usualCarrier = 'E3001'

/** The transport units named by the plans of these enterprises; all others name just the usual one. Where the list is empty, the producer's contract partners are offered. */
const carriersNamedBy: Record<string, string[]> = { E1002: [], E4001: [usualCarrier, 'E3002'], E5003: [] }

/** The transport units that a plan names. */
export function carriersOf(db: Database, { enterId }: Pick<TransferPlan, 'enterId'>) {
  return (carriersNamedBy[enterId] ?? [usualCarrier]).map(carrier => ({ ...carrierRow(db, carrier), isConduit: '0' }))
}

export const carrierRoutes: RouteGroup = (business) => {
  business.list('/tManageTranplanTranunit/newPage', ({ db, body }) => plans(db)
    .filter(({ planNo }) => planNo === body.planNo)
    .flatMap(plan => carriersOf(db, plan)))
  business.list('/tBasEnterpriseWorkTrans/queryWorkTrans', ({ db }) => [carrierRow(db, usualCarrier)])
}
