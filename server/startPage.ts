import { readFileSync } from 'node:fs'
import { html, raw } from 'hono/html'
import encodeQR from 'qr'
import { editions } from './editions'
import { demoPassword } from './people'
import { firstEnterprises, shownAccounts } from './peopleSeed'
import { scanCodes } from './scanCodes'

const [firstEdition] = Object.keys(editions)

/** Each account has a host name, so that roles in two tabs keep their own local store. Other devices know only this host. */
const followEdition = `
const choice = document.forms[0]
const isHere = /(^|\\.)localhost$|^127\\./.test(location.hostname)
function follow() {
  for (const link of document.querySelectorAll('a')) {
    const base = isHere ? 'http://' + link.dataset.host + '.localhost:' + location.port : location.origin
    link.href = base + '/' + choice.edition.value + '/'
  }
}
choice.onchange = window.onpageshow = follow
`

/** Where a visitor chooses an edition and a role, and finds codes to scan. */
export function startPage(port: number) {
  const links = (areAuthorities: boolean) => shownAccounts
    .filter(({ authority = false }) => authority === areAuthorities)
    .map(({ account, enterprise, host, name, title }) => html`
      <a href="http://${host}.localhost:${port}/${firstEdition}/" data-host="${host}" target="_blank">
        <code>${account}</code><b>${title}</b><small>${firstEnterprises.find(({ id }) => id === enterprise)!.name} · ${name}</small>
      </a>`)

  return html`<!doctype html>
<html lang="zh-CN">
<meta charset="utf-8">
<meta name="viewport" content="width=device-width, initial-scale=1">
<link rel="icon" href="data:,">
<title>危险废物监管演示系统</title>
<style>${raw(readFileSync('server/startPage.css', 'utf8'))}</style>
<h1>危险废物监管演示系统</h1>
<p>先选版本，再选账号。所有账号的密码都是 <kbd>${demoPassword}</kbd></p>

<h2>版本</h2>
<form class="tiles editions">
  ${Object.entries(editions).map(([edition, name]) => html`
    <label><input type="radio" name="edition" value="${edition}" ${edition === firstEdition ? 'checked' : ''}><b>${edition}</b><small>${name}</small></label>`)}
</form>

<h2>企业和司机</h2>
<div class="tiles">${links(false)}</div>

<h2>管理部门</h2>
<div class="tiles">${links(true)}</div>

<h2>可以扫描的二维码</h2>
<p>在应用里点“扫一扫”，把手机对准展开的二维码。</p>
<div class="codes">
  ${scanCodes.map(({ title, text }) => html`
    <details name="code"><summary>${title}</summary>${raw(encodeQR(text, 'svg', { border: 3 }))}</details>`)}
</div>
<script>${raw(followEdition)}</script>
</html>`
}

/** Opened under an account's host name, the sign-in screen holds that account; an authority can also sign on by the government's app. */
export function presetsOf(host = '') {
  const known = shownAccounts.find(account => host.startsWith(`${account.host}.`))
  if (!known)
    return ''
  const text = (value: unknown) => JSON.stringify(JSON.stringify(value))
  return `localStorage.account ??= ${text(known.account)}
${known.authority ? `globalThis.governmentSignOn = success => success(${text({ data: known.account })})` : ''}
`
}
