import { expect, test } from '../app'

test.use({ isMobile: false, hasTouch: true, viewport: { width: 1280, height: 800 } })

test('on a touch-screen computer, the mouse can turn date wheels, and a shaky click still counts', async ({ app, page }) => {
  await app.signIn('producer', 'belmar', 'toAccoutAdd')
  await app.screen.getByRole('textbox', { name: '产生时间' }).click()
  const days = app.screen.locator('.van-picker-column').nth(2)
  const chosen = days.locator('.van-picker-column__item--selected')
  const { x, y } = (await days.boundingBox())!

  /** Drags the wheel towards the middle of the month, so that it can't reach its end. */
  async function turn(from: number, to: number) {
    const day = await chosen.textContent() ?? ''
    const wheelY = (distance: number) => y + 66 + (day < '15日' ? distance : -distance)
    await page.mouse.move(x + 20, wheelY(from))
    await page.mouse.down()
    await page.mouse.move(x + 20, wheelY(to), { steps: 10 })
    await page.mouse.up()
    await expect(chosen).not.toHaveText(day)
  }
  await turn(44, 42)
  await turn(0, -66)
})
