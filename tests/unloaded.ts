import type { Edition } from '../src/records/editions'
import type { Screens } from '../src/shell/router'
import type { App } from './app'
import process from 'node:process'
import { demoPassword } from '../server/people'
import { demoAccounts } from '../server/peopleSeed'
import { test as base, expect } from './app'

export { expect } from './app'

export const unloadedDist = `${process.env.DIST ?? 'dist'}-unloaded`

/** For tests of screens that the app itself doesn't load. This build contains them, and a test declares those that it needs. */
export const test = base.extend({ dist: unloadedDist })

/** Declares the screens of a module. They take the place of others of the same name. */
export async function declareScreens({ page }: App, module: Parameters<Window['declareModule']>[0]) {
  await page.evaluate(module => window.declareModule(module), module)
}

/** Declares the screens of the first generation, signs in there, and opens one of them. */
export async function signInToFirstGeneration(app: App, who: string, edition: Edition, screen?: keyof Screens) {
  await app.start(edition)
  await declareScreens(app, 'newcontroller/index')
  await app.open('loginFirst111')
  await app.screen.getByLabel('账号').fill(demoAccounts.find(({ host }) => host === who)!.account)
  await app.screen.getByLabel('密码').fill(demoPassword)
  await app.tap('登录')
  await expect(app.screen).not.toHaveAttribute('data-screen', 'loginFirst111')
  if (screen)
    await app.open(screen)
}
