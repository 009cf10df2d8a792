import type { App } from './app'
import { test as base } from './app'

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
