import type { Family } from '../api'
import { add } from '../../src/records/quantities'
import { barrels, inSight } from '../rows'
import { inbounds } from './received'

/** What stands in the dossier of one enterprise. */
export const archives: Family = (business) => {
  /** Tonnes by the month of their reception, for months that had any. */
  business.post('/enterpriseArchives/getWasteInData', (call) => {
    const { years, enterId } = call.body
    const byMonth: Record<string, unknown[]> = {}
    for (const { enterid, intime, unit, sysSource, receivednum } of inSight(inbounds(call.world), call)) {
      const [year, month] = String(intime).split('-')
      if (enterid === enterId && year === String(years) && unit !== barrels && sysSource !== '3')
        (byMonth[Number(month)] ??= []).push(receivednum)
    }
    return Object.entries(byMonth).map(([month, received]) => ({ month, receiveNum: add(...received as string[]) }))
  })
}
