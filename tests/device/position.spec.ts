import { expect, test } from '../app'
import { addDevice } from './inPage'

test('looking up the current position returns it, or fails with a reason', async ({ app }) => {
  const { page } = app
  await app.start()
  await addDevice(app)
  const currentPosition = () => page.evaluate(() => device.currentPosition({ maximumAge: 0 }).catch(({ message }) => message))

  expect(await currentPosition()).toBe('请开启手机的定位功能！')
  await page.context().grantPermissions(['geolocation'])
  await page.context().setGeolocation({ longitude: 120.5, latitude: 30.25 })
  expect(await currentPosition()).toEqual({ longitude: 120.5, latitude: 30.25, accuracy: 0 })
})
