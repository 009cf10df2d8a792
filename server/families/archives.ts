import type { Family } from '../api'
import { add } from '../../src/records/quantities'
import { barrels, holds, inSight } from '../rows'
import { inbounds } from './received'
import { register } from './register'

/** The register of enterprises, and what stands in the dossier of one. */
export const archives: Family = (business) => {
  business.list('/tEntEnterprise', call => inSight(register(call.world).map(row => ({ ...row, enterid: row.qybh })), call)
    .filter(row => holds<Record<string, unknown>>(row, call.body, 'dwmc', 'zzjgdm', 'dwszsf', 'dwszcs', 'dwszqx', 'sfwfjy')))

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
