import { medicalEntries } from '../../server/routes/ledgers/medicalSeed'
import { manifests } from '../../server/routes/manifests/manifests'
import { today } from '../../src/records/dates'
import { expect, test } from '../app'
import { system } from '../server/system'

test('authorities see a manifest\'s waste in the ledgers of the enterprises in their own area', async () => {
  const { as, fillIn, report, dispatch, handOver, start, end, finish } = system('morvek')
  const { data: { id, paperno } } = await fillIn({ 废矿物油: '0.2' })
  await report(id, 'cf')

  const handedOver = async (account: string) => (await as(account)('web/accountOutbound/1/50', { derectory: '1', tranManifest: paperno, startdate: today() })).data.result
  const received = async (account: string) => (await as(account)('web/tBussInoutaccount/1/50', { sysSource: '1', paperno, startDate: today() })).data.result

  await dispatch(id)
  expect(await handedOver('qu')).toEqual([])
  await handOver(id)
  expect(await handedOver('qu')).toMatchObject([{ enterid: 'E1001', outboundnum: '0.2' }])
  expect(await handedOver('qu2')).toEqual([])
  await report(id, 'gx')
  await start(id)
  await end(id)
  expect(await received('qu2')).toEqual([])
  await finish(id)
  expect(await received('qu2')).toMatchObject([{ enterid: 'E2001', receivednum: '0.2', status: '0' }])
  expect(await received('qu')).toEqual([])
  expect(await received('sheng')).toHaveLength(1)
})

test('a regulator can filter a ledger by area, and another tab starts without the filter', async ({ app, server }) => {
  await app.signIn('province', 'morvek', 'accountWasteManage')
  await expect(app.card('东湖顺达汽车维修有限公司')).toBeVisible()
  expect(server.requests('/basProduceDirectory/producePage/1/5')).toMatchObject([{ areaCode: '660000', startdate: today(), enddate: today(), accountBoundManage: 'accounManageView' }])

  await app.tap(/查询条件/)
  await app.screen.getByRole('textbox', { name: '行政区划' }).click()
  await app.screen.getByRole('menuitemradio', { name: '乙港市' }).click()
  await app.screen.getByRole('menuitemradio', { name: '临海区' }).click()
  await app.tap('查询')
  await expect(app.card('乙港石化有限公司')).toHaveCount(2)
  await expect(app.card('东湖顺达汽车维修有限公司')).toHaveCount(0)

  await app.tap(/查询条件/)
  await app.screen.getByRole('textbox', { name: '行政区划' }).click()
  await app.screen.getByRole('tab', { name: '乙港市' }).click()
  await app.screen.getByRole('menuitemradio', { name: '甲城市' }).click()
  await app.tap('确定')
  await expect(app.screen.getByRole('textbox', { name: '行政区划' })).toHaveValue('青岚省 / 甲城市')
  await app.tap('查询')
  await expect(app.card('东湖顺达汽车维修有限公司')).toBeVisible()

  await app.screen.getByRole('tab', { name: '贮存 入库' }).click()
  await expect(app.card('乙港石化有限公司')).toBeVisible()
  expect(server.requests('/accountInbound/1/5')).toMatchObject([{ areaCode: '660000' }])
  await app.tap('返回')
  await app.waitForScreen('accountTypeChose')
})

test('the ledger of produced waste includes medical waste', async ({ app, server }) => {
  medicalEntries(server.db('morvek'))[0].intime = `${today()} 00:00:00`
  await app.signIn('province', 'morvek', 'accountWasteManage')
  await app.tap(/查询条件/)
  await app.screen.getByRole('textbox', { name: '产生方式' }).click()
  await app.screen.getByRole('option', { name: '转移', exact: true }).click()
  await app.tap('查询')
  await expect(app.card('感染性废物').first()).toContainText('医废')
})

test('a county\'s regulator sees their own county, and can\'t choose another area', async ({ app, server }) => {
  await app.signIn('county2', 'morvek', 'accountBussManage')
  const [{ paperno }] = manifests(server.db('morvek')).filter(({ status, jenterid }) => status === '5' && jenterid === 'E2001')
  await expect(app.card(paperno).first()).toBeVisible()
  await app.tap(/查询条件/)
  const area = app.screen.getByRole('textbox', { name: '行政区划' })
  await expect(area).toHaveValue('青岚省 / 乙港市 / 临海区')
  await area.click()
  await expect(app.screen.getByRole('dialog')).toHaveCount(0)
})
