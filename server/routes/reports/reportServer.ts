import type { Context } from 'hono'
import type { Call } from '../../api'
import type { Database } from '../../db'
import { Buffer } from 'node:buffer'
import { html } from 'hono/html'
import { wasteTypes } from '../../codeTables'
import { industryTables } from '../../industries'
import { accountNamed } from '../../people'
import { comparedAreas } from './analysis'

type Row = ReturnType<typeof comparedAreas>[number]

/** The figures of a year, grouped by industry or type of waste instead of area. */
function grouped(call: Call, names: Record<string, string>, field: string): Row[] {
  return Object.entries(names).map(([code, areaName]) => {
    const areas = comparedAreas({ ...call, body: { ...call.body, [field]: code } })
    const sum = (figure: 'yieldNum' | 'atreatUtilizeNum') => Number(areas.reduce((total, row) => total + row[figure], 0).toFixed(6))
    return { areaName, yieldNum: sum('yieldNum'), atreatUtilizeNum: sum('atreatUtilizeNum') }
  }).filter(({ yieldNum, atreatUtilizeNum }) => yieldNum || atreatUtilizeNum)
}

const reports: Record<string, { title: string, rows: (call: Call) => Row[] }> = {
  'eaa1171c-580e-4770-bb8b-2d98a89d9f1c': { title: '按地区', rows: comparedAreas },
  '517ec2e2-b384-4169-bc17-f6a45edd78e7': { title: '按行业', rows: call => grouped(call, industryTables().hyfl1, 'industry') },
  '2073b129-c08d-4f11-9d91-86da0ca7c42f': { title: '按废物类别', rows: call => grouped(call, wasteTypes, 'wasteType') },
}

/** The report server's result page, which the app shows in a frame. */
export function reportPage(db: Database, c: Context) {
  const { token, userName, reportId, encode, year, nd = year ?? '' } = c.req.query()
  const account = accountNamed(db, db.tokens.get(token))
  const report = reports[reportId]
  if (!account?.authority || account.account !== userName || !report)
    return c.html(page('报表', html`<p>没有权限查看该报表。</p>`), 403)
  const requestedYear = encode ? Buffer.from(nd, 'base64').toString() : nd
  const rows = report.rows({ db, account, token, params: {}, body: { year: requestedYear } })
  return c.html(page(`${requestedYear}年危险废物产生和利用处置情况（${report.title}）`, html`
    <table>
      <tr><th>${report.title.slice(1)}<th>产生量（吨）<th>利用处置量（吨）</tr>
      ${rows.map(row => html`<tr><td>${row.areaName}<td>${row.yieldNum}<td>${row.atreatUtilizeNum}</tr>`)}
    </table>
    ${rows.some(({ yieldNum, atreatUtilizeNum }) => yieldNum || atreatUtilizeNum) ? '' : html`<p>该年度没有数据。</p>`}`))
}

function page(title: string, content: unknown) {
  return html`<!doctype html>
<html lang="zh-CN">
<meta charset="utf-8">
<meta name="viewport" content="width=device-width, initial-scale=1">
<title>${title}</title>
<style>
  body { margin: 0; padding: 12px; color: #1b2a3d; font: 15px/1.5 system-ui, sans-serif }
  h1 { font-size: 16px; text-align: center; text-wrap: balance }
  table { width: 100%; border-collapse: collapse }
  th, td { padding: 8px 6px; border-bottom: 1px solid #dde5ef; text-align: right }
  th { color: #5c6b7f; font-size: 13px }
  :first-child:is(th, td) { text-align: left }
  p { text-align: center }
</style>
<h1>${title}</h1>
${content}
</html>`
}
