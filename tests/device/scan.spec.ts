import type { App } from '../app'
import { expect, test } from '../app'

declare global {
  interface Window {
    camera: MediaStream
  }
}

const label = '6601010001202601010001'
const lookUp = '/batteryQrCode/listBatteryQrCode'

/** The outlet's home scans a battery's label and looks it up. */
async function startScan(app: App) {
  await app.signIn('outlet', 'R37')
  await app.showCode(label)
  await app.page.evaluate(() => {
    const open = navigator.mediaDevices.getUserMedia
    navigator.mediaDevices.getUserMedia = async () => window.camera = await open()
  })
  await app.tap('扫一扫')
}

async function cameraIsOff({ page }: App) {
  await expect(page.getByRole('dialog')).toHaveCount(0)
  expect(await page.evaluate(() => window.camera.active)).toBe(false)
}

const webViews = [
  {
    title: 'without a detector',
    prepare: () => delete window.BarcodeDetector,
    reads: label,
  },
  {
    title: 'with a detector',
    prepare: () => {
      window.BarcodeDetector = class {
        static getSupportedFormats = async () => ['qr_code']
        detect = async () => [{ rawValue: 'read by this detector!' }]
      }
    },
    reads: 'read by this detector!',
  },
  {
    title: 'with a detector whose service is missing',
    prepare: () => {
      window.BarcodeDetector = class {
        static getSupportedFormats = async () => ['qr_code']
        detect = () => Promise.reject(new Error('Barcode detection service unavailable.'))
      }
    },
    reads: label,
  },
]

for (const { title, prepare, reads } of webViews) {
  test(`a web view ${title} reads the code before the camera`, async ({ app, server }) => {
    await app.page.addInitScript(prepare)
    await startScan(app)
    await expect.poll(() => server.requests(lookUp)).toEqual([{ createId: 'U5001', qrCode: reads }])
    await cameraIsOff(app)
  })
}

const waysOut = {
  'the button': ({ page }: App) => page.getByRole('button', { name: '取消' }).click(),
  'the back key': ({ page }: App) => page.goBack(),
}

for (const [title, leave] of Object.entries(waysOut)) {
  test(`a scan cancelled with ${title} turns the camera off and changes nothing`, async ({ app, server }) => {
    await app.page.addInitScript(() => {
      window.BarcodeDetector = class {
        static getSupportedFormats = async () => ['qr_code']
        detect = async () => []
      }
    })
    await startScan(app)
    await expect(app.page.getByText('将二维码放入框内')).toBeVisible()
    await leave(app)
    await cameraIsOff(app)
    await app.isAt('rolepage')
    await expect(app.page.locator('.layer')).toHaveCount(0)
    expect(server.requests(lookUp)).toEqual([])
  })
}

test('a refused camera is named, with the way to the setting, and the scan ends', async ({ app }) => {
  await app.signIn('outlet', 'R37')
  await app.page.evaluate(() => {
    navigator.mediaDevices.getUserMedia = () => Promise.reject(new DOMException('Permission denied', 'NotAllowedError'))
  })
  await app.tap('扫一扫')
  await app.answer('没有使用相机的权限，请在浏览器的网站设置中允许后重试。')
  await expect(app.page.locator('.layer')).toHaveCount(0)
})
