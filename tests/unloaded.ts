import type { Edition } from '../src/records/editions'
import type { App } from './app'
import { demoPassword } from '../server/people'
import { shownAccounts } from '../server/peopleSeed'
import { test as base, expect } from './app'

export { expect } from './app'

/** For screens that the app doesn't load: it comes from its sources here, as while developing, and a test can declare them. */
export const test = base.extend({ develop: true })

/** Declares the screens of a module, named by its place in `src/mobile`. They take the place of others of the same name. */
export async function declareScreens({ page }: App, module: string) {
  await page.evaluate(async (files) => {
    const [{ declare }, { default: screens }] = await Promise.all(files.map(file => import(file)))
    declare(screens)
  }, ['/src/shell/router.ts', `/src/mobile/${module}.ts`])
}

/** Signs in at the screens of the first generation, which the test declares, and opens one of them. */
export async function signInEarlier(app: App, who: string, edition: Edition, screen?: string) {
  await app.start(edition)
  await declareScreens(app, 'newcontroller/index')
  await app.open('loginFirst111')
  await app.screen.getByLabel('账号').fill(shownAccounts.find(({ host }) => host === who)!.account)
  await app.screen.getByLabel('密码').fill(demoPassword)
  await app.tap('登录')
  await expect(app.screen).not.toHaveAttribute('data-screen', 'loginFirst111')
  if (screen)
    await app.open(screen)
}
