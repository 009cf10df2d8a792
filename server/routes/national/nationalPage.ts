import type { Context } from 'hono'
import type { Database } from '../../db'
import type { StoredManifest } from '../manifests/manifests'
import { html } from 'hono/html'
import { manifests } from '../manifests/manifests'
import { isReported, missingReport, recordReport, reportOwnSteps, reports } from '../manifests/reporting'

/** The national platform's page that the app shows in a frame. It finds a manifest by its id and needs no sign-in. */
export function nationalPage(db: Database, c: Context) {
  const id = decodeURIComponent(c.req.query('params') ?? '')
  const manifest = manifests(db).find(manifest => manifest.id === id)
  if (!manifest)
    return c.html(page(html`<p>国家平台没有收到该联单的信息。</p>`), 404)
  if (c.req.method !== 'POST')
    return c.html(page(manifestView(manifest)))
  const report = missingReport(manifest)
  if (report) {
    recordReport(manifest, report)
    reportOwnSteps(db, manifest)
  }
  return c.html(page(manifestView(manifest, report ? `${report.name}报送成功` : '已报送，无需重复报送')))
}

function manifestView(manifest: StoredManifest, result = '') {
  const dueReports = reports.filter(({ since }) => Number(manifest.status) >= since)
  return html`
    <dl>
      <dt>国家联单编号</dt><dd>${manifest.resPaperno ?? '报送后生成'}</dd>
      <dt>移出单位</dt><dd>${manifest.cunitname}</dd>
      <dt>接受单位</dt><dd>${manifest.junitname}</dd>
    </dl>
    <ol>${manifest.status === '7'
      ? html`<li class="done">联单已注销</li>`
      : dueReports.map(report => html`<li class="${isReported(manifest, report) ? 'done' : ''}">${report.name}</li>`)}</ol>
    <form method="post"><button>报送国家平台</button></form>
    <p role="status">${result}</p>`
}

function page(content: unknown) {
  return html`<!doctype html>
<html lang="zh-CN">
<meta charset="utf-8">
<meta name="viewport" content="width=device-width, initial-scale=1">
<title>国家危险废物信息管理系统（模拟）</title>
<style>
  body { margin: 0; padding: 0 20px 24px; color: #1b2a3d; background: #f4f7fb; font: 16px/1.6 system-ui, sans-serif }
  header { margin: 0 -20px 20px; padding: 14px 20px; color: #fff; background: #1f5fae }
  dl { margin: 0; padding: 4px 16px 12px; background: #fff; border-radius: 12px }
  dt { padding-top: 10px; color: #5c6b7f; font-size: 14px }
  dd { margin: 0; overflow-wrap: anywhere }
  ol { list-style: none; margin: 20px 0; padding: 0 }
  li { padding: 8px 4px; border-bottom: 1px solid #dde5ef }
  li::after { content: '未报送'; float: right; color: #b45309 }
  li.done::after { content: '已报送'; color: #1a7f4b }
  button { width: 100%; height: 48px; color: #fff; background: #1f5fae; border: 0; border-radius: 10px; font: inherit }
  [role=status] { text-align: center; color: #1a7f4b }
</style>
<header>国家危险废物信息管理系统（模拟）</header>
${content}
</html>`
}
