/** Every tile of a user's homes opens a screen that shows something and leads back. */
import type { Edition } from '../src/records/editions'
import type { User } from '../src/shell/session'
import { editions } from '../server/editions'
import { demoAccounts } from '../server/peopleSeed'
import { assessors } from '../server/routes/assessments/assessors'
import { homeOf } from '../src/mobile/login/signIn'
import { expect, test } from './app'

/** Outside the national edition, users with the same rights have the same homes, so one of them is enough. */
function peopleOf(edition: Edition) {
  const rights = ({ authority, roles, userLevel, isSgx }: typeof demoAccounts[number]) => [authority ?? roles, userLevel, isSgx].join()
  return edition === 'R37'
    ? demoAccounts
    : demoAccounts.filter((account, index) => demoAccounts.findIndex(other => rights(other) === rights(account)) === index)
}

for (const edition of Object.keys(editions) as Edition[]) {
  for (const { host, id, title } of peopleOf(edition)) {
    test(`${edition}: every tile of ${host}, ${title}, opens a screen and leads back`, async ({ app, page, server }) => {
      test.slow()
      const faults: string[] = []
      const requests = new Set<object>()
      let place = ''
      const reportFault = (fault: string) => faults.push(`${place}: ${fault}`)
      page.on('console', message => message.type() === 'error' && reportFault(message.text()))
      page.on('pageerror', error => reportFault(error.message))
      page.on('request', request => requests.add(request))
      page.on('requestfinished', request => requests.delete(request))
      page.on('requestfailed', request => requests.delete(request))
      await page.context().grantPermissions(['geolocation'])
      await page.addInitScript(() => navigator.mediaDevices.getUserMedia = async () => document.createElement('canvas').captureStream())

      // Authorities have registered for the year's assessments.
      const registered = assessors(server.db(edition))
      registered.push({ ...registered[0], creatorId: id })
      const { user, rolelist } = await server.signIn(host, edition)
      const home = edition === 'R37' ? homeOf(user as User, rolelist as string[]) : 'rolepage'
      // With the default `query`, a driver with a transport under way would be redirected at once.
      await app.signIn(host, edition, home, { query: 0 })
      await tapAll([home])
      expect(faults).toEqual([])

      async function tapAll(screenPath: string[]) {
        const home = screenPath.at(-1)!
        // Only the hub may have disabled tiles: the homes of roles that the user doesn't have.
        if (home !== 'rolepage') {
          for (const disabledTile of await app.screen.locator('.tiles, .described-tiles').locator('button:disabled').allInnerTexts())
            reportFault(`${disabledTile} opens nothing`)
        }
        const tiles = app.screen.locator('.tiles, .described-tiles, .todo, .page > nav').locator('button:enabled:not([aria-current])')
        for (const [index, label] of (await tiles.allInnerTexts()).entries()) {
          place = [...screenPath, label.replaceAll(/\s+/g, ' ')].join(' › ')
          await tiles.nth(index).click()
          const scanner = page.getByRole('dialog', { name: '扫描二维码' })
          const next = page.locator(`.screen:visible:not([data-screen="${home}"])`)
          await scanner.or(next).first().waitFor({ timeout: 5000 }).catch(() => reportFault('leads nowhere'))
          if (await scanner.isVisible())
            await scanner.getByRole('button').first().click()
          else if (await next.isVisible())
            await lookAround(screenPath)
          await app.waitForScreen(home).catch(async () => {
            reportFault(`leads back to ${await app.screen.getAttribute('data-screen')}`)
            await app.open(home)
          })
        }
      }

      async function lookAround(screenPath: string[]) {
        await expect.poll(() => requests.size, { intervals: [10, 20, 50] }).toBe(0).catch(() => reportFault('waits for an answer'))
        await expect(app.screen.locator('main')).toContainText(/\S/).catch(() => reportFault('is blank'))
        if (await app.screen.getByText('加载失败').count())
          reportFault('did not load')
        for (const text of await page.getByRole('alertdialog').allInnerTexts())
          reportFault(text)
        if (await app.screen.locator('.tiles, .described-tiles').count())
          await tapAll([...screenPath, (await app.screen.getAttribute('data-screen'))!])
        const back = app.screen.getByRole('button', { name: '返回', exact: true })
        if (await back.isVisible())
          await back.click()
        else
          await page.goBack()
      }
    })
  }
}
