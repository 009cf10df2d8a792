import type { Edition } from '../../src/records/editions'
import type { App, Server } from '../app'
import { manifestNamed } from '../../server/routes/manifests/manifests'
import { drivers } from '../../server/routes/transport/transport'
import { expect, test } from '../app'

const send = '/tBasTranManifest/manifestDispatch'

/** Opens the dispatch form from the transport unit's home. */
async function openDispatch(app: App, server: Server, edition: Edition, id: string) {
  await app.signIn('carrier', edition, 'transport')
  await app.tap(/待派遣联单/)
  await app.card(manifestNamed(server.db(edition), id).paperno).getByRole('button', { name: '派遣联单' }).click()
  await app.waitForScreen('transportdispatch')
}

test('a transport unit sees its manifests under way, and a dash for a counter that failed to load', async ({ app, server }) => {
  server.replyOnce('/home/homeData/ysdw', { code: 500, message: '统计失败' })
  await app.signIn('carrier', 'falden', 'transport')
  await app.answer('统计失败')
  await expect(app.screen.getByRole('button', { name: /待派遣联单/ })).toHaveText('–待派遣联单')

  await app.tap('历史联单')
  await app.waitForScreen('tranmanifest')
  await expect(app.screen.locator('.card').nth(4)).toBeVisible()
  await app.tap('返回')
  await app.tap(/^2\s*运输中联单/)
  await expect(app.screen.getByText('运输中联单')).toBeVisible()
  await expect(app.screen.locator('.card')).toHaveCount(2)
  await expect(app.card('运输中')).toHaveCount(2)
  expect(server.requests('/tranManifest/1/5')).toMatchObject([{ yenterid: 'E3001', status: '' }, { yenterid: 'E3001', status: '3' }])
})

for (const edition of ['dunmar', 'R37'] as const) {
  test(`${edition}: a manifest is dispatched with a driver, car and escort, even after a failed attempt`, async ({ app, server }) => {
    await openDispatch(app, server, edition, '20001')
    await app.tap('派遣')
    await app.answer('请选择司机！')
    await app.screen.getByLabel('司机').click()
    await app.screen.getByPlaceholder('搜索').fill('牛劲')
    await app.screen.getByRole('option').click()
    await app.tap('派遣')
    await app.answer('请选择押运员！')
    await app.choose('押运员', '司徒安全')
    await app.tap('派遣')
    await app.answer('请选择运输车辆！')
    await app.choose('运输车辆', '青A7G118')

    server.replyOnce(send, { code: 500, message: '该司机证件已过期' })
    await app.tap('派遣')
    await app.answer('该司机证件已过期')
    server.replyOnce(send, { status: 503 })
    await app.tap('派遣')
    await app.answer('没有收到服务器的答复')
    await app.tap('派遣')
    await app.answer('上次提交没有收到答复', '再次提交')
    await app.answer('派遣成功！')
    await app.waitForScreen('transport')
    await expect(app.screen.getByRole('button', { name: /待派遣联单/ })).toHaveText('4待派遣联单')
    expect(manifestNamed(server.db(edition), '20001')).toMatchObject({ status: '1', drivername: '牛劲', drivertel: '13800010002', platenumbe: '青A7G118', escortname: '司徒安全', listing: '' })
  })
}

test('a search for a driver scrolls to the matches, and phone numbers tell namesakes apart', async ({ app, server }) => {
  const fleet = drivers(server.db('belmar'))
  fleet.push(...Array.from({ length: 40 }, (_, index) => ({ ...fleet[1], driverid: `D${index}`, drivertel: String(13700000000 + index) })))
  await openDispatch(app, server, 'belmar', '20001')
  const driver = app.screen.getByRole('textbox', { name: '司机' })
  await driver.click()
  await app.screen.getByRole('option').last().scrollIntoViewIfNeeded()
  await app.screen.getByPlaceholder('搜索').fill('牛劲 0033')
  await expect(app.screen.getByRole('option').first()).toBeInViewport()
  await app.screen.getByRole('option').first().click()
  await expect(driver).toHaveValue('牛劲 13700000033')
})

test('belmar: a tractor unit needs a trailer, and changing to an ordinary car drops trailer and escort', async ({ app, server }) => {
  server.replyOnce('/tTranCars/list', { status: 503 })
  await openDispatch(app, server, 'belmar', '20001')
  await app.screen.getByRole('textbox', { name: '运输车辆' }).click()
  await app.screen.getByRole('dialog').getByRole('button', { name: '加载失败，点击重试' }).click()
  await app.screen.getByRole('option', { name: '青A3D021' }).click()
  await app.choose('司机', '马力')
  await app.choose('押运员', '高护')
  await app.choose('运输车辆', '青A7G118')
  await app.tap('派遣')
  await app.answer('请选择挂车车牌！')
  await app.choose('选择挂车', '青A0371挂')
  server.replyOnce(send, { code: 500, message: '稍后再试' })
  await app.tap('派遣')
  await app.answer('稍后再试')
  await app.choose('运输车辆', '青A2B415')
  await expect(app.screen.getByRole('textbox', { name: '押运员' })).toHaveCount(0)
  await app.tap('派遣')
  await app.answer('派遣成功！')

  const driver = { pkId: '20001', yenterid: 'E3001', driverid: 'D3101', drivername: '马力', drivertel: '13800010001' }
  expect(server.requests(send)).toMatchObject([
    { ...driver, platenumbe: '青A7G118', carOwner: '丙运危险品运输有限公司', cartype: '2', listing: '青A0371挂', escortid: 'P3101' },
    { ...driver, platenumbe: '青A2B415', cartype: '1', listing: '', escortid: '', escortname: '', escorttel: '' },
  ])
})

test('medical waste is collected without a hand-over, but only after the server has accepted the crew', async ({ app, server }) => {
  const [bind, collect] = ['/tranManifest/updateTranBindByApp', '/tranManifest/updateMedicalTranManifest']
  await openDispatch(app, server, 'morvek', '20021')
  await app.tap('医废出库')
  await app.answer('请选择运输车辆！')
  await app.choose('运输车辆', '青A5Y916')
  await app.choose('司机', '欧阳建国')
  await app.tap('医废出库')
  await app.answer('当前联单废物代码不是运输豁免的废物，请派遣非豁免车辆运输！')
  expect(server.requests(bind)).toEqual([])

  await app.choose('运输车辆', '青A5Y901')
  await app.choose('押运员', '高护')
  await app.screen.getByRole('textbox', { name: '押运员' }).click()
  await app.tap('清除')
  server.replyOnce(bind, { code: 500, message: '绑定失败' })
  await app.tap('医废出库')
  await app.answer('出库失败')
  expect(server.requests(collect)).toEqual([])

  await app.tap('医废出库')
  await app.waitForScreen('transport')
  expect(server.requests(collect)).toMatchObject([{ manifestid: '20021', imglist: '[]', tranManifwasteList: [{ wastename: '感染性废物', outtime: expect.any(String) }] }])
  expect(manifestNamed(server.db('morvek'), '20021')).toMatchObject({ status: '2', drivername: '欧阳建国', platenumbe: '青A5Y901', escortid: '' })
})
