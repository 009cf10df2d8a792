import type { App, Server } from '../app'
import decodeQR from 'qr/decode.js'
import { manifestNamed } from '../../server/routes/manifests/manifests'
import { transportCode } from '../../src/records/scannedCodes'
import { expect, test } from '../app'
import { isTracked } from '../device/inPage'

const storedManifest = (server: Server, id: string) => manifestNamed(server.db('belmar'), id)

/** Scans a code with this text from a tile of the home. */
async function scan(app: App, tile: string, text: string) {
  await app.showCode(text)
  await app.tap(tile)
}

/** Decodes the code on the screen as a camera would, and returns its bytes as a string. */
async function shownCode({ screen }: App) {
  const code = screen.getByRole('img', { name: '二维码' })
  const modules = Number((await code.getAttribute('viewBox'))!.split(' ')[2])
  const dark = [...(await code.locator('path').getAttribute('d'))!.matchAll(/M(\d+) (\d+)h/g)].map(([, x, y]) => [Number(x), Number(y)])
  const [scale, border] = [4, 2]
  const width = scale * (modules + 2 * border)
  const data = new Uint8Array(4 * width * width).fill(255)
  for (const [x, y] of dark) {
    for (let pixel = 0; pixel < scale * scale; pixel++) {
      const [column, row] = [scale * (x + border) + pixel % scale, scale * (y + border) + Math.floor(pixel / scale)]
      data.fill(0, 4 * (row * width + column), 4 * (row * width + column) + 3)
    }
  }
  return decodeQR({ width, height: width, data }, { textDecoder: bytes => new TextDecoder('utf-8', { ignoreBOM: true }).decode(bytes) })
}

test('the driver\'s transport code consists of a byte order mark and four fields in a fixed order', async ({ app, server }) => {
  Object.assign(storedManifest(server, '20014'), { createDate: '2099-01-01 00:00:00', platenumbe: null })
  await app.signIn('driver', 'belmar', 'driver')
  await app.tap('运输二维码')
  const refused = app.card(storedManifest(server, '20014').paperno)
  await expect(refused).toContainText('司机拒收')
  await refused.getByRole('button', { name: '运输二维码' }).click()
  expect(await shownCode(app)).toBe(`\uFEFF{"paperno":"${storedManifest(server, '20014').paperno}","tranunitname":"丙运危险品运输有限公司","platenumber":null,"drivertel":"13800010001"}`)
})

test('scanning a manifest\'s code opens the form that starts its transport, but only if it is waiting for this driver', async ({ app, page, server }) => {
  const code = (id: string) => JSON.stringify({ paperno: storedManifest(server, id).paperno })
  await app.signIn('driver', 'belmar', 'driver')
  for (const [text, answer] of [
    ['{"ewmwb":"EWM10007"}', '无效的二维码!'],
    [transportCode(storedManifest(server, '20005')), '无效的二维码!'],
    [code('20006'), '请扫描与司机关联的联单二维码！'],
    [code('20007'), '请扫描与司机关联的联单二维码！'],
  ]) {
    await scan(app, '扫描二维码', text)
    await app.answer(answer)
  }

  server.replyOnce('/tranManifest/1/1', { code: 200, data: null })
  await scan(app, '扫描二维码', code('20005'))
  await app.answer('请扫描与司机关联的联单二维码！')

  storedManifest(server, '20005').sendstatus = '0'
  await scan(app, '扫描二维码', code('20005'))
  await app.waitForScreen('driverQr')
  const closeReport = async () => {
    await page.getByRole('button', { name: '点击[报送国家平台]后再关闭本页面' }).click()
    await app.answer('是否点击[报送国家平台]', '已报送')
  }
  await closeReport()
  await app.tap('开启转移')
  await app.answer('请填写运输经由地!')
  await app.screen.getByLabel('经由地').fill('甲港高速\n')
  server.replyOnce('/tranManifest/startOneTran', { code: '500', message: '联单正在变更' })
  await app.tap('开启转移')
  await app.answer('开启转移失败')
  await app.tap('开启转移')
  await app.waitForScreen('driver')
  await closeReport()
  expect(server.requests('/tBasTranManifest/sendManifest').map(({ sendType }) => sendType)).toEqual(['gx', 'ys'])
  expect(storedManifest(server, '20005')).toMatchObject({ status: '3', sendstatus: '5', others: '甲港高速' })
  expect(await isTracked(app)).toBe(false)
})

test('a driver sees their cross-province transports, and can end only those under way', async ({ app, page, server }) => {
  storedManifest(server, '20013').drivertel = '13800010001'
  await app.signIn('driver', 'belmar', 'driver')
  await app.tap(/^1\s*待结束跨省联单/)
  await expect(app.screen.locator('.card')).toHaveCount(1)
  const search = async (status: string) => {
    await app.tap(/查询条件/)
    await app.choose('联单状态', status)
    await app.tap('查询')
  }
  await search('异常办结')
  await expect(app.screen.locator('.card')).toContainText(storedManifest(server, '20013').paperno)
  await expect(app.screen.getByRole('button', { name: '跨省结束运输' })).toHaveCount(0)
  await search('运输中')
  await app.tap('跨省结束运输')
  await app.answer('是否确定结束联单')
  await expect(page.getByText('结束运输成功')).toBeVisible()
  await app.waitForScreen('driver')
  await expect(page.frameLocator('iframe').locator('li.done').last()).toHaveText('运输结束')
  expect(storedManifest(server, '20008')).toMatchObject({ status: '4', sendstatus: '2' })
})
