import type { Locator, Page } from '@playwright/test'
import type { StandIn } from '../server/app'
import type { Edition } from '../src/records/editions'
import type { ScreenName, ScreenParams, Screens } from '../src/shell/router'
import { Buffer } from 'node:buffer'
import process from 'node:process'
import { test as base, expect } from '@playwright/test'
import encodeQR from 'qr'
import { demoAccounts } from '../server/peopleSeed'
import { signIn } from '../server/routes/accounts/signIn'
import { startTestServer } from '../server/serve'

export { expect }

/** A test passes only those fields of a record that matter to it. */
type Incomplete<T> = T extends object ? { [Key in keyof T]?: Incomplete<T[Key]> } : T

/** The app in a phone's browser, as its user sees it. */
export class App {
  constructor(private readonly server: Server, readonly page: Page) {}

  /** Opens the edition's start screen, as the first start or a later one. */
  async start(edition: Edition = 'belmar', { isFirst = false } = {}) {
    if (!isFirst)
      await this.page.addInitScript(() => localStorage.setItem('viewFlag', 'true'))
    await this.page.goto(`http://localhost:${this.server.port}/${edition}/`)
  }

  /** Signs in without using the sign-in screen, and opens a screen; `who` is an account's host name on the start page. */
  async signIn<Name extends string>(who: string, edition: Edition = 'belmar', screen = 'rolepage' as ScreenName<Name>, params?: Incomplete<ScreenParams<Name>>) {
    const records = await this.server.signIn(who, edition)
    await this.page.addInitScript((records) => {
      for (const [key, value] of Object.entries(records))
        localStorage.getItem(key) ?? localStorage.setItem(key, JSON.stringify(value))
    }, { viewFlag: true, ...records })
    await this.page.goto(`http://localhost:${this.server.port}/${edition}/`)
    await this.open(screen, params)
  }

  /** Fills in the sign-in screen as a user does, up to its button. */
  async fillIn(account: string, password: string) {
    await this.screen.getByPlaceholder('请输入登录账号').fill(account)
    await this.screen.getByPlaceholder('请输入密码').fill(password)
    await this.solveCaptcha()
  }

  /** Drags the cut-out part of the picture into its gap. */
  private async solveCaptcha() {
    const [gap, piece, slider] = await Promise.all(['.gap', '.piece', '.slide input'].map(part => this.screen.locator(part).boundingBox()))
    const [x, y] = [slider!.x + piece!.width / 2, slider!.y + slider!.height / 2]
    await this.page.mouse.move(x, y)
    await this.page.mouse.down()
    await this.page.mouse.move(x + gap!.x - piece!.x, y, { steps: 4 })
    await this.page.mouse.up()
  }

  async open<Name extends string>(screen: ScreenName<Name>, params?: Incomplete<ScreenParams<Name>>) {
    await this.page.waitForFunction(() => 'appmain' in window)
    const isOpen = await this.page.evaluate(([screen, params]) => window.appmain.open(screen, params), [screen as string, params] as const)
    expect(isOpen, `"${screen}" must be the name of a screen.`).toBe(true)
  }

  /** The screen that is shown. While it changes, the app ignores taps, so there is none. */
  get screen(): Locator {
    return this.page.locator('.screens:not([aria-busy]) > .screen:visible')
  }

  /** The card of a list or form that contains this text. */
  card(text: string | RegExp): Locator {
    return this.screen.locator('.card').filter({ hasText: text })
  }

  /** Waits until the screen of this name is shown. */
  async waitForScreen(name: string) {
    await this.page.locator(`.screen[data-screen="${name}"]:visible`).waitFor({ timeout: 5000 })
  }

  /** Waits for the dialog with this text, and taps one of its buttons. */
  async answer(text: string | RegExp, button = '确定') {
    const box = this.page.getByRole('alertdialog').filter({ hasText: text })
    await box.getByRole('button', { name: button, exact: true }).click()
    await expect(box).toHaveCount(0)
  }

  /** Reports the step on the national platform's page, and returns to the app. */
  async report() {
    const platform = this.page.frameLocator('iframe')
    await platform.getByRole('button', { name: '报送国家平台' }).click()
    await expect(platform.getByRole('status')).toContainText('报送')
    await this.page.getByRole('button', { name: '点击[报送国家平台]后再关闭本页面' }).click()
    await this.answer('是否点击[报送国家平台]', '已报送')
  }

  /** Holds a QR code in front of the camera, for the next scan. */
  showCode(text: string) {
    return this.showPicture(encodeQR(text, 'svg', { border: 4 }), 'image/svg+xml')
  }

  /** Holds an element of another page in front of the camera, such as the code on another phone. */
  async lookAt(code: Locator) {
    await this.showPicture(await code.screenshot(), 'image/png')
  }

  private showPicture(picture: string | Buffer, type: string) {
    const address = `data:${type};base64,${Buffer.from(picture).toString('base64')}`
    return this.page.evaluate(async (address) => {
      const image = Object.assign(new Image(), { src: address })
      await image.decode()
      const canvas = Object.assign(document.createElement('canvas'), { width: 720, height: 1280 })
      const context = canvas.getContext('2d')!
      const draw = () => {
        context.fillStyle = '#b9c2c7'
        context.fillRect(0, 0, canvas.width, canvas.height)
        context.drawImage(image, 150, 430, 420, 420)
      }
      navigator.mediaDevices.getUserMedia = async () => {
        setInterval(draw, 50)
        return canvas.captureStream()
      }
    }, address)
  }

  /** Releases a delayed reply, and waits until the page has rendered the result. */
  async receive(path: string, sendReply: () => void) {
    const reply = this.page.waitForResponse(response => response.url().endsWith(path))
    sendReply()
    await (await reply).finished()
    await this.page.evaluate(() => new Promise(resolve => setTimeout(() => requestAnimationFrame(resolve), 20)))
  }

  /** From now on, new content ignores taps for a moment, as on a phone. The moment is longer here, as a busy machine taps slowly. */
  async protectFromDoubleTaps() {
    await this.page.evaluate(() => document.documentElement.style.setProperty('--tap-delay', '1.5s'))
  }

  /** Waits until the server has received all requests that the page has sent so far. */
  async waitForSentRequests() {
    await this.page.evaluate(() => fetch('/'))
  }

  /** Takes the phone offline, and waits until the page's requests fail. */
  async loseNetwork() {
    await this.page.context().setOffline(true)
    await expect.poll(() => this.page.evaluate(() => fetch('/').then(() => true, () => false))).toBe(false)
  }

  /** Chooses an option for a field of the current screen. */
  async choose(field: string, option: string) {
    await this.screen.getByRole('textbox', { name: field }).click()
    await this.screen.getByRole('option', { name: option }).click()
  }

  /** Taps a button of the shown screen. */
  async tap(name: string | RegExp) {
    const button = this.screen.getByRole('button', { name, exact: typeof name === 'string' })
    // If the button was found on the previous screen, which is hidden by now, it is looked up again.
    await expect(() => button.click({ timeout: 3000 })).toPass()
  }

  /** `PICTURES=docs npm test -- tests/lifecycle tests/supervision -g morvek` updates the README's pictures. */
  async picture(name: string) {
    if (!process.env.PICTURES)
      return
    // Until toasts have disappeared, and maps and charts have stopped moving.
    await this.page.waitForTimeout(4000)
    await this.page.screenshot({ path: `${process.env.PICTURES}/${name}.png`, scale: 'css' })
  }
}

export type Server = StandIn & {
  port: number
  /** The local records of a fresh sign-in. */
  signIn: (who: string, edition: Edition) => Promise<Record<string, unknown>>
}

interface Fixtures {
  /** The folder of the built app, if it isn't the usual one. */
  dist?: string
  server: Server
  /** The errors in the app's own code, each with its stack. A test that causes one takes it out. */
  errors: string[]
  app: App
  /** Opens the app on a separate phone, signed in as this user. */
  phone: (who: string, edition: Edition, screen?: keyof Screens) => Promise<App>
}

export const test = base.extend<Fixtures>({
  dist: [undefined, { option: true }],
  server: async ({ dist }, use) => {
    const { close, ...system } = await startTestServer(dist)
    await use({ ...system, signIn: (who, edition) => recordsOf(system, who, edition) })
    await close()
    expect(system.unusedReplies(), 'Every prepared reply must have been used.').toEqual([])
  },
  // eslint-disable-next-line no-empty-pattern
  errors: async ({}, use) => {
    const errors: string[] = []
    await use(errors)
    expect(errors, 'No code of the app may fail, even if the user doesn\'t notice.').toEqual([])
  },
  app: async ({ server, page, errors }, use) => {
    await prepare(page, errors)
    await use(new App(server, page))
  },
  phone: async ({ server, browser, errors }, use) => {
    await use(async (who, edition, screen) => {
      const context = await browser.newContext({ permissions: ['geolocation'], geolocation: { longitude: 116.42, latitude: 39.9 } })
      const app = new App(server, await context.newPage())
      await prepare(app.page, errors)
      await app.signIn(who, edition, screen)
      return app
    })
    await Promise.all(browser.contexts().map(context => context.close()))
  },
})

async function prepare(page: Page, errors: string[]) {
  // The stack names a file of the app, unless a function of the browser failed: then there is only one line.
  const collect = (error: string) => /\/assets\/|^\w*Error\b.*$/.test(error) && errors.push(error)
  page.on('pageerror', ({ message, stack }) => collect(stack || `Error: ${message}`))
  page.on('console', message => message.type() === 'error' && collect(message.text()))
  // Tests don't tap twice by accident, so new content accepts taps at once.
  await page.addInitScript(() => addEventListener('DOMContentLoaded', () => document.documentElement.style.setProperty('--tap-delay', '0s')))
}

/** What the phone keeps after a sign-in. */
async function recordsOf({ app, db }: StandIn, who: string, edition: Edition) {
  const { account } = demoAccounts.find(({ host }) => host === who)!
  const { user, userLevel, userType, roleIds, token } = signIn(db(edition), account)
  const table = async (name: string) => {
    const response = await app.request(`/${edition}/web/codeList/${name}`, { headers: { authorization: token } })
    return (await response.json()).data
  }
  const [codelist, areacode, bsSic] = await Promise.all(['codeList', 'areaCode', 'bsSic'].map(table))
  return { user: { ...user, userLevel, userType }, rolelist: roleIds, token, codelist, areacode, bsSic }
}
