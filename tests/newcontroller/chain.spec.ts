import type { App } from '../app'
import { Buffer } from 'node:buffer'
import { stageSteps } from '../../src/mobile/newcontroller/chain/stages'
import { parseTrack } from '../../src/mobile/newcontroller/chain/track'
import { expect, signInToFirstGeneration, test } from '../unloaded'

const photo = { name: 'image.jpg', mimeType: 'image/jpeg', buffer: Buffer.from('a photo') }

async function takePhotos(app: App, ...places: string[]) {
  for (const place of places) {
    await app.screen.getByLabel(place, { exact: true }).setInputFiles(photo)
    await expect(app.screen.getByRole('button', { name: `删除${place}` })).toBeVisible()
  }
}

test('carrier, producer and operator take a manifest through its six stages, and the map shows its track', async ({ phone, server }) => {
  test.slow()
  const carrier = await phone('carrier', 'belmar')
  await carrier.page.clock.install()
  await signInToFirstGeneration(carrier, 'carrier', 'belmar', 'newIndex')
  await carrier.screen.getByRole('button', { name: '王五' }).click()
  await expect(carrier.screen).toContainText('物流园2号')
  await carrier.tap('返回')
  await carrier.tap('联单登记')
  await carrier.screen.getByRole('button', { name: '废活性炭' }).last().click()
  await carrier.screen.getByLabel('移出数量').fill('0.5')
  await carrier.tap('提交')
  await carrier.answer('包装数量是空')
  await expect(carrier.screen.getByLabel('包装数量')).toBeFocused()
  await carrier.screen.getByLabel('包装数量').fill('2')
  await carrier.tap('提交')
  await carrier.waitForScreen('newIndex')

  await carrier.tap(/联单查询/)
  await carrier.screen.getByRole('searchbox').fill('废活性炭')
  await carrier.screen.getByText('搜索').click()
  await carrier.screen.getByRole('heading', { name: /^6601/ }).first().click()
  await carrier.waitForScreen('singleListDetails')
  await carrier.tap('返回')
  await expect(carrier.screen.getByRole('searchbox')).toHaveValue('废活性炭')
  await carrier.tap('返回')

  await carrier.tap(/待办事项/)
  await carrier.waitForScreen('singleList')
  const card = carrier.screen.locator('.card').first()
  const zyldbh = (await card.getByRole('heading').textContent())!
  await card.getByRole('button', { name: '车辆已到达' }).click()
  await carrier.waitForScreen('transportDWdaiqueren')
  await carrier.tap('车辆已到达')
  await carrier.waitForScreen('newIndex')

  const producer = await phone('producer', 'belmar')
  await signInToFirstGeneration(producer, 'producer', 'belmar', 'newIndex')
  await producer.showCode(`联单编号：${zyldbh}`)
  await producer.tap('点击此处扫描二维码')
  await producer.waitForScreen('deliveryConfirmation')
  await takePhotos(producer, '封箱完成', '正面照')
  await producer.tap('确认装车')
  await producer.answer('必须上传三张图片')
  await takePhotos(producer, '装车完成')
  await producer.tap('删除正面照')
  await producer.answer('删除图片', '删除')
  await takePhotos(producer, '正面照')
  await producer.tap('确认装车')
  await producer.waitForScreen('newIndex')
  const [{ pic1, pic2, pic3 }] = server.requests('/Chanfeioption/insertchanfei')
  expect([pic1, pic2, pic3].map(name => server.requests('/photo/insertphoto').find(({ filename }) => filename === name)!.filetype)).toEqual(['1', '2', '3'])

  server.replyOnce('/coords/times', { code: 200, data: { aaData: [3] } })
  await carrier.showCode(`联单编号：${zyldbh}`)
  await carrier.tap('点击此处扫描二维码')
  // The response to the start is lost, but the next scan shows that the start was recorded.
  await carrier.page.route('**/optiontable', async (route) => {
    await route.fetch()
    await route.abort()
  }, { times: 1 })
  await carrier.tap('开始运输')
  await carrier.answer('没有收到服务器的答复')
  await carrier.tap('返回')
  await carrier.tap('点击此处扫描二维码')
  await carrier.waitForScreen('transportDWdaiqueren')
  for (const longitude of [116.43, 116.44, 116.45, 116.46]) {
    await carrier.page.context().setGeolocation({ longitude, latitude: 39.9 })
    await carrier.page.clock.runFor(5_000)
  }
  await expect.poll(() => server.requests('/coords/insertCoords').length).toBe(1)
  await carrier.tap('结束运输')
  await carrier.waitForScreen('newIndex')
  await expect.poll(() => server.requests('/coords/insertCoords').length).toBe(2)
  expect(server.requests('/coords/insertCoords').map(({ zyldbh }) => zyldbh)).toEqual([zyldbh, zyldbh])

  const operator = await phone('operator', 'belmar')
  await signInToFirstGeneration(operator, 'operator', 'belmar', 'newIndex')
  await operator.showCode(`联单编号：${zyldbh}`)
  await operator.tap('点击此处扫描二维码')
  await takePhotos(operator, '正面照', '装车完成', '封箱完成')
  await operator.screen.getByRole('radio', { name: '拒收' }).click()
  await operator.tap('确认接收')
  await operator.answer('存在重大差异，备注呢不能为空！')
  await operator.screen.getByRole('radio', { name: '接受' }).click()
  await operator.tap('确认接收')
  await operator.waitForScreen('newIndex')

  await carrier.open('baidu', { zyldbh })
  await expect(carrier.screen.locator('.map-marker').last()).toBeInViewport()
  await producer.tap(/今日完成联单/)
  await producer.screen.getByRole('button', { name: zyldbh }).click()
  await expect(producer.screen).toContainText('【经营单位】此单已办结')
  await producer.tap('流程图')
  await expect(producer.screen.getByRole('listitem')).toHaveCount(6)
  await expect(producer.screen).not.toContainText('待处理')

  const currentApp = await phone('producer', 'belmar')
  await currentApp.open('tranmanifest', { role: 'cfqy', query: 'E1001' })
  await expect(currentApp.card(zyldbh)).toContainText('已办结')
})

test('if the server refuses the start of a transport, no positions are sent and the screen stays open', async ({ app, server }) => {
  await app.page.context().grantPermissions(['geolocation'])
  await app.page.clock.install()
  await signInToFirstGeneration(app, 'carrier', 'belmar', 'newIndex')
  server.replyOnce('/coords/times', { code: 200, data: { aaData: [2] } })
  await app.open('transportDWdaiqueren', { transObject: { zyldbh: '1', appflag: '3', buttonflag: '开始运输' } })
  await app.tap('开始运输')
  await app.answer('提交失败')
  await app.waitForScreen('transportDWdaiqueren')
  await app.page.clock.runFor(60_000)
  await app.waitForSentRequests()
  expect(server.requests('/coords/insertCoords')).toHaveLength(0)
})

test('a track contains every valid position of its texts, however they are separated', () => {
  const [one, other] = ['{"longitude":116.4,"latitude":39.9,"speed":null}', '{"latitude":39.8,"longitude":"116.5"}']
  const places = [{ lng: 116.4, lat: 39.9 }, { lng: 116.5, lat: 39.8 }]
  for (const texts of [[`${one}, ,${other}`], [`${one}, ,,${other}, `], [one, other], [`${one}, ,{"longitude":116,, ,${other}`], [`${one}, ,{"longitude":116.4}, ,${other}`], [one, null!, other]])
    expect(parseTrack(texts)).toEqual(places)
})

test('a new manifest is at the first stage, whether the stage code is a text or a number', () => {
  for (const appflag of ['0', 0])
    expect(stageSteps(appflag, {}).filter(({ isAhead }) => !isAhead)).toMatchObject([{ title: '联单填写', isCurrent: true }])
})
