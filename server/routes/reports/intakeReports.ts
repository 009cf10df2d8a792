import type { RouteGroup } from '../../api'
import { table } from '../../db'
import { matches } from '../../rows'
import { wasteCatalogue } from '../ledgers/wastes'

/** An operator's test of a producer's waste: before its first delivery, and then every year. */
interface IntakeReport {
  id: string
  /** The producer. */
  enterId: string
  wasteName: string
  wasteCode: string
  reportName: string
  /** "1": valid. */
  status: '0' | '1'
}

/** Nobody has tested these yet. */
const untested = ['废活性炭', '含铬废液']

const intakeReports = table((): IntakeReport[] => wasteCatalogue
  .filter(({ wasteName }) => !untested.includes(wasteName))
  .flatMap(({ enterid, wasteName, wasteCode }, index) => ['首次入厂检测报告', '年度复检报告'].map((kind, nth) => ({
    id: `RC${index + 1}${nth}`,
    enterId: enterid,
    wasteName,
    wasteCode,
    reportName: `${wasteName}${kind}`,
    status: '1',
  }))))

export const intakeReportRoutes: RouteGroup = (business) => {
  business.post('/tBasCerFactory/list', ({ db, body }) => intakeReports(db)
    .filter(row => row.wasteName === body.wasteName && matches(row, body, 'enterId', 'wasteCode', 'status')))
  // Whether the operator may receive waste that has no report. One may not.
  business.post('/tBasCerFactory/getNoCheckReport', ({ account }) => account.enterprise !== 'E2002')
}
