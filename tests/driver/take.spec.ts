import type { Edition } from '../../src/records/editions'
import type { App, Server } from '../app'
import { manifestNamed } from '../../server/routes/manifests/manifests'
import { expect, test } from '../app'

async function openTake(app: App, server: Server, edition: Edition, id: string) {
  await app.signIn('driver', edition, 'tranmanifest', { role: 'sjjd', query: 'U3101' })
  await app.card(manifestNamed(server.db(edition), id).paperno).getByRole('button', { name: '司机接单' }).click()
  await app.waitForScreen('drivertakepaper')
}

test('a driver takes a manifest by choosing a car and an escort', async ({ app, server }) => {
  await openTake(app, server, 'pelvar', '20001')
  await expect(app.screen.getByText('0.8吨')).toBeVisible()
  await app.tap('接单')
  await app.answer('请选择运输车辆！')
  await app.choose('运输车辆', '青A3D056')
  await app.tap('接单')
  await app.answer('请选择押运员！')
  await app.choose('押运员', '高护')
  await app.tap('接单')
  await app.answer('接单成功！')
  expect(server.requests('/tBasTranManifest/manifestDispatch')).toMatchObject([{ driverid: 'D3101', driveruserid: 'U3101', drivertel: '13800010001', platenumbe: '青A3D056', escortid: 'P3101' }])
  expect(manifestNamed(server.db('pelvar'), '20001')).toMatchObject({ status: '1', drivername: '马力' })
})

test('a driver who may not take manifests themselves is told so', async ({ app, server }) => {
  const tranmanifest = manifestNamed(server.db('belmar'), '20001')
  await app.signIn('driver2', 'belmar', 'drivertakepaper', { tranmanifest, driverlist: { id: 'D3102' }, wasteList: tranmanifest.wasteList })
  await app.choose('运输车辆', '青A2B415')
  await app.tap('接单')
  await app.answer(/只有该联单的.*可自行接单的司机可以派遣/)
  await app.waitForScreen('drivertakepaper')
  expect(tranmanifest.status).toBe('0')
})

test('a driver who takes a manifest of medical waste has also collected the waste', async ({ app, page, server }) => {
  const take = '/tranManifest/updateTranBind'
  await openTake(app, server, 'ostrel', '20021')
  await app.choose('运输车辆', '青A5Y916')
  await app.tap('接单')
  await app.answer('请派遣非豁免车辆运输！')
  await app.choose('运输车辆', '青A5Y901')
  expect(server.requests(take)).toEqual([])

  server.replyOnce(take, { code: 500, message: '联单正在变更' })
  await app.tap('接单')
  await expect(page.getByText('出库失败')).toBeVisible()
  await app.waitForScreen('drivertakepaper')
  await app.tap('接单')
  await expect(page.getByText('出库成功')).toBeVisible()
  expect(manifestNamed(server.db('ostrel'), '20021')).toMatchObject({ status: '2', drivername: '马力', escortid: '' })
})
