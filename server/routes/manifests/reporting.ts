import type { Edition } from '../../../src/records/editions'
import type { SendType } from '../../../src/records/manifest'
import type { RouteGroup } from '../../api'
import type { Database } from '../../db'
import type { StoredManifest } from './manifests'
import { isInternal } from '../../../src/records/manifest'
import { refuse } from '../../api'
import { nationalNumber } from './manifestNumbers'
import { visibleManifest } from './manifests'

/** The steps that are reported to the national platform, in order. `since` is the manifest's status from which on a step can be reported, `sendstatus` its value after the report. */
export const reports = [
  { step: 'cf', name: '联单填领', since: 0, sendstatus: '0' },
  { step: 'gx', name: '转移出库', since: 2, sendstatus: '1' },
  { step: 'ys', name: '开始运输', since: 3, sendstatus: '5' },
  { step: 'dd', name: '运输结束', since: 4, sendstatus: '2' },
  { step: 'jy', name: '联单办结', since: 5, sendstatus: '3' },
] as const

export type Report = typeof reports[number]

const reportingEditions: Edition[] = ['belmar', 'morvek', 'falden', 'pelvar', 'dunmar']

/** The editions whose app reports a step right after it was taken, by `dataSource`; "0" also applies to those that aren't listed. */
const reportedByApp: Record<Report['step'], Record<string, Edition[]>> = {
  cf: { 0: reportingEditions, 1: reportingEditions, 4: [], 6: ['falden'] },
  gx: { 0: reportingEditions, 4: [], 6: ['falden'] },
  ys: { 0: [...reportingEditions, 'R37'], 4: [], 6: ['falden'] },
  dd: { 0: [...reportingEditions, 'R37'], 4: [], 6: ['falden', 'R37'] },
  jy: { 0: reportingEditions, 6: ['falden'] },
}

function isReportedByApp(edition: Edition, manifest: StoredManifest, { step }: Report) {
  const editions = reportedByApp[step]
  return !isInternal(manifest) && (editions[manifest.dataSource] ?? editions[0]).includes(edition)
}

const isCancelled = ({ status }: StoredManifest) => status === '7'

export function isReported(manifest: StoredManifest, report: Report) {
  const lastReported = reports.findIndex(({ sendstatus }) => sendstatus === manifest.sendstatus)
  return report.step === 'cf' ? !!manifest.resPaperno : reports.indexOf(report) <= lastReported
}

/** The first step that was taken but not reported yet. */
export function missingReport(manifest: StoredManifest) {
  return isCancelled(manifest)
    ? undefined
    : reports.find(report => Number(manifest.status) >= report.since && !isReported(manifest, report))
}

/** Records a report; a repeated one is ignored. */
export function recordReport(manifest: StoredManifest, report: Report) {
  if (isReported(manifest, report))
    return
  if (report.step === 'cf')
    manifest.resPaperno = nationalNumber(manifest)
  else
    manifest.sendstatus = report.sendstatus
}

/** The server itself reports the steps that the app leaves out. */
export function reportOwnSteps({ edition }: Database, manifest: StoredManifest) {
  for (let report = missingReport(manifest); report && !isReportedByApp(edition, manifest, report); report = missingReport(manifest))
    recordReport(manifest, report)
}

/** Reports all missing steps, for cases in which no edition's app reports anything. */
export function reportAll(manifest: StoredManifest) {
  for (let report = missingReport(manifest); report; report = missingReport(manifest))
    recordReport(manifest, report)
}

function send(db: Database, manifest: StoredManifest, step: SendType) {
  if (step === 'zx')
    return isCancelled(manifest) || refuse('联单还没有注销，不能报送')
  const report = reports.find(report => report.step === step) ?? refuse('报送环节不正确')
  if (isCancelled(manifest))
    refuse('联单已注销，不能报送')
  if (Number(manifest.status) < report.since)
    refuse(`联单还没有${report.name}，不能报送`)
  recordReport(manifest, report)
  reportOwnSteps(db, manifest)
}

export const reportingRoutes: RouteGroup = (business) => {
  business.post('/tBasTranManifest/sendManifest', (call) => {
    send(call.db, visibleManifest(call, call.body.paperno), call.body.sendType)
  })
  business.post('/tBasTranManifest/manifestEndYS', (call) => {
    send(call.db, visibleManifest(call, call.body.pkId), 'dd')
  })
}
