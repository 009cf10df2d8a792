import type { Edition } from '../src/records/editions'
import { readFileSync } from 'node:fs'
import { html, raw } from 'hono/html'
import encodeQR from 'qr'
import { tilesOf } from '../src/records/hubTiles'
import { userKindsOf } from '../src/records/roles'
import { editions } from './editions'
import { demoPassword } from './people'
import { demoAccounts, regulatorRole, seedEnterprises } from './peopleSeed'
import { scanCodes, textsToType } from './scanCodes'
import { driverPasswordPrefix } from './settings'

/** Preselected, because every step works here on one computer with two browser tabs. */
const defaultEdition: Edition = 'morvek'

/** The steps of a manifest in order, each with the account that takes it. */
const walkthrough = [
  { host: 'producer', step: '添加入库台账，然后联单填领' },
  { host: 'carrier', step: '派遣待派遣联单，司机选马力' },
  { host: 'producer', step: '打开待处理联单，转移出库' },
  { host: 'driver', step: '开启转移，送到后结束运输' },
  { host: 'operator', step: '打开待办结联单，接收废物并办结' },
]

/** Each account has its own host name, so that two roles in two tabs don't share local storage. Other devices can't resolve these names and use the current host. */
const script = `
const choice = document.forms[0]
const isLocal = /(^|\\.)localhost$|^127\\./.test(location.hostname)
function updateLinks() {
  for (const link of document.querySelectorAll('a')) {
    const base = isLocal ? 'http://' + link.dataset.host + '.localhost:' + location.port : location.origin
    link.href = base + '/' + choice.edition.value + '/'
    link.classList.toggle('idle', link.dataset.idle.split(' ').includes(choice.edition.value))
  }
}
choice.onchange = window.onpageshow = updateLinks

// Other devices open this page without https, where navigator.clipboard is missing.
for (const button of document.querySelectorAll('.copy')) {
  button.onclick = () => {
    getSelection().selectAllChildren(button.querySelector('kbd'))
    button.classList.toggle('copied', document.execCommand('copy'))
  }
}
`

const copyButton = (text: string) => html`<button class="copy" title="点击复制"><kbd>${text}</kbd></button>`

type DemoAccount = typeof demoAccounts[number]

/** The editions in which the role hub has no usable tile for an account. In R37, assessed enterprises have a home screen of their own. */
function editionsWithoutTiles({ roles, authority = false }: Pick<DemoAccount, 'roles' | 'authority'>) {
  return (Object.keys(editions) as Edition[]).filter((edition) => {
    const userKinds = userKindsOf({ roles, isAuthority: authority, regulatorRoles: [regulatorRole], edition })
    const isAssessed = edition === 'R37' && roles.includes('gfhkhqy')
    return !isAssessed && tilesOf(edition, userKinds, roles).flat().every(({ isDisabled }) => isDisabled)
  })
}

/** Where a visitor chooses an edition and a role, and finds codes to scan. */
export function startPage(port: number) {
  const linkTo = ({ account, enterprise, host, name, title, ...rest }: DemoAccount, step?: string) => html`
    <a href="http://${host}.localhost:${port}/${defaultEdition}/" data-host="${host}" data-idle="${editionsWithoutTiles(rest).join(' ')}" target="_blank">
      <code>${account}</code><b>${title}</b><small>${step ?? `${seedEnterprises.find(({ id }) => id === enterprise)!.name} · ${name}`}</small>
    </a>`
  const links = (areAuthorities: boolean) => demoAccounts
    .filter(({ authority = false }) => authority === areAuthorities)
    .map(account => linkTo(account))

  return html`<!doctype html>
<html lang="zh-CN">
<meta charset="utf-8">
<meta name="viewport" content="width=device-width, initial-scale=1">
<link rel="icon" href="data:,">
<title>危险废物监管演示系统</title>
<style>${raw(readFileSync('server/startPage.css', 'utf8'))}</style>
<h1>危险废物监管演示系统</h1>
<p>所有账号的密码都是 ${copyButton(demoPassword)}</p>

<h2>第一次来？跟着一张联单走一遍</h2>
<p>按顺序打开，每个人有自己的页面。belmar 版的司机不用结束运输：产废企业出库前扫他的运输二维码，经营企业在移入联单管理里办结时再扫一次。</p>
<div class="tiles walkthrough">${walkthrough.map(({ host, step }) => linkTo(demoAccounts.find(account => account.host === host)!, step))}</div>

<h2>版本</h2>
<form class="tiles editions">
  ${Object.entries(editions).map(([edition, name]) => html`
    <label><input type="radio" name="edition" value="${edition}" ${edition === defaultEdition ? 'checked' : ''}><b>${edition}</b><small>${name}</small></label>`)}
</form>

<h2>企业和司机</h2>
<p>运输企业新添加的司机用手机号登录，密码是 ${copyButton(driverPasswordPrefix)} 加手机号，重置后也是。</p>
<div class="tiles">${links(false)}</div>

<h2>管理部门</h2>
<div class="tiles">${links(true)}</div>

<h2>不用账号</h2>
<dl>${textsToType.map(({ title, text }) => html`<div><dt>${title}</dt><dd>${copyButton(text)}</dd></div>`)}</dl>

<h2>可以扫描的二维码</h2>
<p>在应用里点“扫一扫”，把手机对准展开的二维码。</p>
<div class="codes">
  ${scanCodes.map(({ title, text }) => html`
    <details name="code"><summary>${title}</summary>${raw(encodeQR(text, 'svg', { border: 3 }))}</details>`)}
</div>
<script>${raw(script)}</script>
</html>`
}

/** Under an account's host name, the sign-in screen is prefilled with that account; for an authority, sign-on through the government's app is simulated too. */
export function presetsOf(host = '') {
  const demoAccount = demoAccounts.find(account => host.startsWith(`${account.host}.`))
  if (!demoAccount)
    return ''
  const literal = (value: unknown) => JSON.stringify(JSON.stringify(value))
  return `localStorage.account ??= ${literal(demoAccount.account)}
${demoAccount.authority ? `globalThis.governmentSignOn = success => success(${literal({ data: demoAccount.account })})` : ''}
`
}
