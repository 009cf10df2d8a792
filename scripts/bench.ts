// npm run bench: measures how fast the app is on a cheap phone, with the processor slowed down six times.
import type { Page } from '@playwright/test'
import type { AddressInfo } from 'node:net'
import { createServer } from 'node:http'
import process from 'node:process'
import { chromium, devices } from '@playwright/test'
import { signIn } from '../server/routes/accounts/signIn'
import { manifests } from '../server/routes/manifests/manifests'
import { startTestServer } from '../server/serve'

const slowdown = 6
const rounds = 7
const median = (times: number[]) => times.sort((a, b) => a - b)[Math.floor(times.length / 2)]

const server = await startTestServer()
const emptyPage = createServer((_, response) => response.setHeader('Content-Type', 'text/html').end('<!doctype html><title>empty</title><input>')).listen(0)
const origin = `http://localhost:${server.port}`
const browser = await chromium.launch({ executablePath: process.env.BROWSER_PATH })

async function slowPage() {
  const context = await browser.newContext(devices['Pixel 5'])
  await context.addInitScript(() => localStorage.setItem('viewFlag', 'true'))
  const page = await context.newPage()
  const devtools = await context.newCDPSession(page)
  await devtools.send('Emulation.setCPUThrottlingRate', { rate: slowdown })
  return { page, context, devtools }
}

/** Milliseconds from the request of each page until its first input can be used. The pages take turns, as the machine's speed varies. */
async function startTimes(...addresses: string[]) {
  const times = addresses.map((): number[] => [])
  for (let round = 0; round < rounds; round++) {
    for (const [index, address] of addresses.entries()) {
      const { page, context } = await slowPage()
      const start = performance.now()
      await page.goto(address, { waitUntil: 'commit' })
      await page.waitForSelector('input', { state: 'visible' })
      times[index].push(performance.now() - start)
      await context.close()
    }
  }
  return times.map(median)
}

/** The compressed size in kB of everything requested until the sign-in screen is drawn. */
async function downloadSize(address: string) {
  const { page, context } = await slowPage()
  await page.goto(address)
  await page.waitForSelector('input', { state: 'visible' })
  const bytes = await page.evaluate(() => {
    const [drawn] = performance.getEntriesByName('first-contentful-paint')
    return [...performance.getEntriesByType('navigation'), ...performance.getEntriesByType('resource')]
      .filter(({ startTime }) => startTime <= drawn.startTime)
      .reduce((sum, file) => sum + (file as PerformanceResourceTiming).transferSize, 0)
  })
  await context.close()
  return bytes / 1024
}

/** Milliseconds from a tap until the next screen is drawn. */
async function screenChangeTime(page: Page, label: string, screen: string) {
  return page.evaluate(async ([label, screen]) => {
    const target = [...document.querySelectorAll<HTMLElement>('button, .van-cell')].find(element => element.offsetParent && element.textContent!.includes(label))!
    const start = performance.now()
    target.click()
    while (!document.querySelector(`[data-screen="${screen}"]`))
      await new Promise(requestAnimationFrame)
    await new Promise(resolve => requestAnimationFrame(() => setTimeout(resolve)))
    return performance.now() - start
  }, [label, screen])
}

const taps = [['产废企业', 'productwaste'], ['联单管理', 'tranmanifest'], ['详情', 'toTranmanifestDetail']]

async function signInTo(page: Page, edition: 'belmar' | 'pelvar') {
  const { user, userLevel, userType, roleIds, token } = signIn(server.db(edition), 'cfqy')
  await page.addInitScript((records) => {
    for (const [key, value] of Object.entries(records))
      localStorage.setItem(key, JSON.stringify(value))
  }, { user: { ...user, userLevel, userType }, rolelist: roleIds, token })
}

/** How long each tap takes when a producer opens the same screens on two days. On the second, the app knows them and preloads them. */
async function tapTimes() {
  const { page, context } = await slowPage()
  await signInTo(page, 'belmar')
  const days: number[][] = []
  for (const day of [0, 1]) {
    days[day] = []
    await page.goto(`${origin}/belmar/`)
    await page.waitForFunction(() => 'appmain' in window)
    await page.evaluate(() => window.appmain.open('rolepage'))
    for (const [label, screen] of taps) {
      // Users read before they tap.
      await page.waitForTimeout(2000)
      days[day].push(await screenChangeTime(page, label, screen))
    }
  }
  await context.close()
  return days
}

/** Milliseconds from reaching the end of a list until its next page is drawn, for lists that already have this many rows. */
async function nextPageTimes(...rows: number[]) {
  const storedManifests = manifests(server.db('pelvar'))
  const template = storedManifests.find(({ enterid, status }) => enterid === 'E1001' && status === '5')!
  storedManifests.push(...Array.from({ length: 1100 }, (_, index) => ({ ...template, id: `B${index}`, paperno: `B${index}` })))
  const { page, context, devtools } = await slowPage()
  await signInTo(page, 'pelvar')
  await page.goto(`${origin}/pelvar/`)
  await page.waitForFunction(() => 'appmain' in window)
  await page.evaluate(() => window.appmain.open('tranmanifest', { role: 'cfqy', query: 'E1001', status: '5' }))
  await page.waitForSelector('[data-screen="tranmanifest"] .card')
  const times: number[] = []
  for (const row of rows) {
    await devtools.send('Emulation.setCPUThrottlingRate', { rate: 1 })
    await page.evaluate(scrollToRow, row)
    await devtools.send('Emulation.setCPUThrottlingRate', { rate: slowdown })
    const tries: number[] = []
    for (let round = 0; round < rounds; round++) {
      await page.waitForTimeout(1000)
      tries.push(await page.evaluate(nextPageTime))
    }
    times.push(median(tries))
  }
  await context.close()
  return times
}

async function scrollToRow(row: number) {
  const list = document.querySelector('[data-screen="tranmanifest"] main')!
  while (list.querySelectorAll('.card').length < row) {
    list.scrollTo(0, list.scrollHeight)
    await new Promise(requestAnimationFrame)
  }
}

async function nextPageTime() {
  const list = document.querySelector('[data-screen="tranmanifest"] main')!
  const cards = list.getElementsByClassName('card')
  const before = cards.length
  const start = performance.now()
  list.scrollTo(0, list.scrollHeight)
  while (cards.length === before)
    await new Promise(requestAnimationFrame)
  await new Promise(resolve => requestAnimationFrame(() => setTimeout(resolve)))
  return performance.now() - start
}

const [empty, start] = await startTimes(`http://localhost:${(emptyPage.address() as AddressInfo).port}/`, `${origin}/belmar/`)
const firstScreenSize = await downloadSize(`${origin}/belmar/`)

console.log(`start: ${Math.round(start)} ms, an empty page ${Math.round(empty)} ms: ${(start / empty).toFixed(2)} times (aim: 2)`)
console.log(`first screen: ${firstScreenSize.toFixed(1)} kB compressed (aim: 80)`)
const tries: number[][][] = []
for (let round = 0; round < 3; round++)
  tries.push(await tapTimes())
for (const [index, [label]] of taps.entries()) {
  const [first, second] = [0, 1].map(day => Math.round(median(tries.map(days => days[day][index]))))
  console.log(`tap on ${label}: ${second} ms, the first time ever ${first} ms (aim: 100)`)
}

const [early, late] = await nextPageTimes(10, 900)
console.log(`next page of a list: ${Math.round(late)} ms at row 900, ${Math.round(early)} ms at row 10 (aim: the same)`)

await browser.close()
await server.close()
emptyPage.close()
