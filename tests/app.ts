import type { Locator, Page } from '@playwright/test'
import type { StandIn } from '../server/app'
import type { Edition } from '../server/editions'
import { test as base, expect } from '@playwright/test'
import { signIn } from '../server/families/signIn'
import { accounts } from '../server/people'
import { serveAlone } from '../server/serve'

export { expect }

/** The app in a phone's browser, as its user sees it. */
export class App {
  constructor(private readonly server: Server, readonly page: Page) {}

  /** Opens the edition's start screen, as the first start or a later one. */
  async start(edition: Edition = 'belmar', { isFirst = false } = {}) {
    if (!isFirst)
      await this.page.addInitScript(() => localStorage.setItem('viewFlag', 'true'))
    await this.page.goto(`http://localhost:${this.server.port}/${edition}/`)
  }

  /** Signs in past the sign-in screen; `who` is an account's host name on the start page. */
  async signIn(who: string, edition: Edition = 'belmar', screen = 'rolepage', params = {}) {
    const records = await this.server.signIn(who, edition)
    await this.page.addInitScript((records) => {
      for (const [key, value] of Object.entries(records))
        localStorage.getItem(key) ?? localStorage.setItem(key, JSON.stringify(value))
    }, { viewFlag: true, ...records })
    await this.page.goto(`http://localhost:${this.server.port}/${edition}/`)
    await this.open(screen, params)
  }

  async open(screen: string, params = {}) {
    await this.page.waitForFunction(() => 'appmain' in window)
    await this.page.evaluate(([screen, params]) => window.appmain.open(screen, params), [screen, params] as const)
  }

  /** The screen that is shown. */
  get screen(): Locator {
    return this.page.locator('.screen:visible')
  }

  /** Waits until the screen of this name is shown. */
  async isAt(name: string) {
    await expect(this.screen).toHaveAttribute('data-screen', name)
  }

  /** Reads what lies above the screens, and taps a button of it. */
  async answer(text: string | RegExp, button = '确定') {
    const box = this.page.getByRole('alertdialog').filter({ hasText: text })
    await box.getByRole('button', { name: button, exact: true }).click()
    await expect(box).toHaveCount(0)
  }

  /** A tap on a button of the shown screen. */
  tap(name: string | RegExp) {
    return this.screen.getByRole('button', { name, exact: typeof name === 'string' }).click()
  }
}

export type Server = StandIn & {
  port: number
  /** The local records of a fresh sign-in. */
  signIn: (who: string, edition: Edition) => Promise<Record<string, unknown>>
}

export const test = base.extend<{ server: Server, app: App }>({
  // eslint-disable-next-line no-empty-pattern
  server: async ({}, use) => {
    const { close, ...system } = await serveAlone()
    await use({ ...system, signIn: (who, edition) => recordsOf(system, who, edition) })
    await close()
  },
  app: async ({ server, page }, use) => use(new App(server, page)),
})

/** What the phone keeps after a sign-in. */
async function recordsOf({ app, world }: StandIn, who: string, edition: Edition) {
  const { account } = accounts.find(({ host }) => host === who)!
  const { user, userLevel, userType, roleIds, token } = signIn(world(edition), account)
  const table = async (name: string) => {
    const response = await app.request(`/${edition}/web/codeList/${name}`, { headers: { authorization: token } })
    return (await response.json()).data
  }
  const [codelist, areacode, bsSic] = await Promise.all(['codeList', 'areaCode', 'bsSic'].map(table))
  return { user: { ...user, userLevel, userType }, rolelist: roleIds, token, codelist, areacode, bsSic }
}
