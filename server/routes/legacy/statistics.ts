import type { Call, RouteGroup } from '../../api'
import type { Party } from '../manifests/manifests'
import { details, manifestsOf, rowsAtStatus } from './manifests'
import { pageFor } from './replies'

const rows = (party: Party) => (call: Call) => pageFor(call, rowsAtStatus(call, party, call.body.shzt))

/** The collection points' list requests finished manifests (5) with the code of abnormally finished ones (6), and vice versa. */
const swappedStatuses: Record<string, string> = { 5: '6', 6: '5' }
const gatherRows = (call: Call) => pageFor(call, rowsAtStatus(call, 'producer', swappedStatuses[call.body.shzt] ?? call.body.shzt))

/** The number of manifests in each tab of the operator's statistics. */
function counts(call: Call) {
  const count = (status: string) => manifestsOf(call, 'operator').filter(manifest => manifest.status === status).length
  return { undonenum: count('4'), donenum: count('5'), abnormalnum: count('6') }
}

export const legacyStatistics: RouteGroup = (_business, _mobile, legacy) => {
  legacy.post('/transport/getPaperfoTongJiInfo', rows('producer'))
  legacy.post('/transport/getGatherPaperfoTongJiInfo', gatherRows)
  legacy.post('/transport/getStatisticsReportInformation', details)
  legacy.post('/jingyingoptionController/getPaperfoStatisticsInformation', rows('operator'))
  legacy.post('/jingyingoptionController/getPaperfoStatistics', counts)
  legacy.post('/jingyingoptionController/getJingyingopInformation', details)
}
