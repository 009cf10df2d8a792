import type { App } from '../app'
import { readFileSync } from 'node:fs'
import encodeQR from 'qr'
import { prepareZXingModule, writeBarcode } from 'zxing-wasm/writer'
import { expect, test } from '../app'

declare global {
  interface Window {
    camera: MediaStream
  }
}

const label = '6601010001202601010001'
const lookUp = '/batteryQrCode/listBatteryQrCode'

/** Starts a scan on a battery outlet's home screen, which looks up the label that it reads. `show` puts a code in front of the camera. */
async function startScan(app: App, show: () => Promise<void>) {
  await app.signIn('outlet', 'R37')
  await show()
  await app.page.evaluate(() => {
    const openCamera = navigator.mediaDevices.getUserMedia
    navigator.mediaDevices.getUserMedia = async () => window.camera = await openCamera()
  })
  await app.tap('扫一扫')
}

async function expectCameraOff({ page }: App) {
  await expect(page.getByRole('dialog')).toHaveCount(0)
  expect(await page.evaluate(() => window.camera.active)).toBe(false)
}

test('a label is read at an angle, even if the scanner loads only on a retry, and the camera turns off', async ({ app, context, server }) => {
  await app.page.route('**/*.wasm', route => route.abort(), { times: 2 })
  const drum = await context.newPage()
  await drum.setContent(`<div style="width: 400px; transform: perspective(800px) rotateY(35deg)">${encodeQR(label, 'svg', { border: 4 })}</div>`)
  await startScan(app, () => app.lookAt(drum.locator('div')))
  await expect.poll(() => server.requests(lookUp)).toEqual([{ createId: 'U5001', qrCode: label }])
  await expectCameraOff(app)
})

test('when several labels are in view, the one in the middle is read', async ({ app, context, server }) => {
  const shelf = await context.newPage()
  const codes = Array.from({ length: 9 }, (_, index) => encodeQR(index === 4 ? label : `660101000120260101000${index}`, 'svg', { border: 4 }))
  await shelf.setContent(`<div style="display: grid; grid-template-columns: repeat(3, 1fr); width: 600px">${codes.join('')}</div>`)
  await startScan(app, () => app.lookAt(shelf.locator('div')))
  await expect.poll(() => server.requests(lookUp)).toEqual([{ createId: 'U5001', qrCode: label }])
})

test('a hospital\'s code may also be a bar code', async ({ app, context }) => {
  const wall = await context.newPage()
  prepareZXingModule({ overrides: { wasmBinary: new Uint8Array(readFileSync('node_modules/zxing-wasm/dist/writer/zxing_writer.wasm')).buffer } })
  await wall.setContent((await writeBarcode('E4001', { format: 'Code128', scale: 4 })).svg)
  await app.signIn('driver', 'morvek', 'driver')
  await app.lookAt(wall.locator('svg'))
  await app.tap('医废扫码出库')
  await app.waitForScreen('tranmanifesttomedic')
})

const waysToCancel = {
  'the button': ({ page }: App) => page.getByRole('button', { name: '取消' }).click(),
  'the back key': ({ page }: App) => page.goBack(),
}

for (const [title, leave] of Object.entries(waysToCancel)) {
  test(`a scan cancelled with ${title} turns the camera off and changes nothing`, async ({ app, server }) => {
    await startScan(app, () => app.showCode(''))
    await expect(app.page.getByText('将二维码放入框内')).toBeVisible()
    await leave(app)
    await expectCameraOff(app)
    await app.waitForScreen('rolepage')
    await expect(app.page.locator('.layer')).toHaveCount(0)
    expect(server.requests(lookUp)).toEqual([])
  })
}

test('if access to the camera is denied, the user is told where to allow it, and the scan ends', async ({ app }) => {
  await app.signIn('outlet', 'R37')
  await app.page.evaluate(() => {
    navigator.mediaDevices.getUserMedia = () => Promise.reject(new DOMException('Permission denied', 'NotAllowedError'))
  })
  await app.tap('扫一扫')
  await app.answer('没有使用相机的权限，请在浏览器的网站设置中允许后重试。')
  await expect(app.page.locator('.layer')).toHaveCount(0)
})
