import type { Call, RouteGroup } from '../../api'
import type { StockEntry } from './ledger'
import { ownRows } from '../../rows'
import { batteryStock } from '../batteries/batteries'
import { clearings } from './clearings'
import { ledger } from './ledger'
import { medicalLedger } from './medicalLedger'

/** The entries of one waste that a manifest can draw on. */
function picks(call: Call) {
  return availableEntries(ownRows(ledger, call), call)
}

function availableEntries<T extends Pick<StockEntry, 'wastename' | 'wastecode' | 'status' | 'intime'>>(entries: T[], call: Call) {
  return entries
    .filter(({ wastename, wastecode, status }) => wastename === call.body.wastename && wastecode === call.body.wastecode && status !== '3')
    .sort((a, b) => b.intime.localeCompare(a.intime))
}

/** The people who carried out this step, the most recent first. */
function recentNames<S extends string>(entries: ({ intime: string } & Record<S, string>)[], step: S) {
  const names = [...entries].sort((a, b) => b.intime.localeCompare(a.intime)).map(entry => entry[step])
  return [...new Set(names)].map(value => ({ value }))
}

export const ledgerPickRoutes: RouteGroup = (business) => {
  business.post('/accountInbound/getAccountList', picks)
  business.post('/accountInbound/getCollectAccountList', picks)
  business.post('/accountInbound/getBatteryAccountList', call => availableEntries(ownRows(batteryStock, call), call))

  business.post('/accountInbound/getStorer', call => recentNames(ownRows(ledger, call), 'leader'))
  business.post('/accountInbound/getTransporter', call => recentNames(ownRows(ledger, call), 'transportPerson'))
  business.post('/accountInbound/getOuter', (call) => {
    const picked = String(call.body.accountIdList ?? '').split(',')
    // Waste that was never stored is handed out by the person responsible for its production.
    const cleared = ownRows(clearings, call).map(record => ({ ...record, sendee: record.producePerson }))
    const medical = ownRows(medicalLedger, call).map(entry => ({ ...entry, sendee: entry.leader }))
    return recentNames([...ownRows(ledger, call), ...cleared, ...medical].filter(({ id }) => picked.includes(id)), 'sendee')
  })
}
