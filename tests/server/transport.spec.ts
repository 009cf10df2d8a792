import { expect, test } from '@playwright/test'
import { createApp } from '../../server/app'

/** Sends requests as this account, and returns code and data of the response. */
function requestAs(account: string) {
  const { app, db } = createApp()
  db('morvek').tokens.set(account, account)
  return async (path: string, body: object, method = 'POST') => {
    const headers = { 'authorization': account, 'content-type': 'application/json' }
    const reply = await app.request(`http://x/morvek/${path}`, { method, headers, body: JSON.stringify(body) })
    const { code, data } = await reply.json()
    return { code, data } as { code: number, data: Record<string, string>[] }
  }
}

test('without a manifest, a transport must use the unit\'s car and escort, which are preset the next time', async () => {
  const request = requestAs('13800010002')
  const save = (record: object) => request('web/tranManifest/saveTranfinishNopaper', { enterid: 'E4001', escortid: '', ...record })
  const lastCrew = () => request('web/tranManifest/getCarAndEscortInfo', { drivertel: '13800010002' })
  const before = await lastCrew()

  expect(await save({ platenumber: '青B1H200' })).toMatchObject({ code: 500 })
  expect(await save({ platenumber: '青A5Y901', enterid: '不是医院' })).toMatchObject({ code: 500 })
  expect(await save({ platenumber: '青A5Y901', escortid: 'P2101' })).toMatchObject({ code: 500 })
  expect(await lastCrew()).toEqual(before)

  expect(await save({ platenumber: '青A5Y901', escortid: 'P3102' })).toMatchObject({ code: 200 })
  expect(await lastCrew()).toMatchObject({ data: { platenumber: '青A5Y901', escortid: 'P3102' } })
})

test('a transport unit finds only its own drivers and escorts, and only those that it may dispatch', async () => {
  const request = requestAs('ysqy')
  const params = { enterid: 'E3001', status: '1' }
  const drivers = (await request('web/tBasTranBind/list', { ...params, dispatch: '1' })).data
  const escorts = (await request('web/tBasTranEscort/getEscorts', { ...params, enable: '1' })).data

  const names = [...drivers.map(row => row.drivername), ...escorts.map(row => row.escortname)]
  expect(names).toEqual(expect.arrayContaining(['马力', '牛劲', '高护']))
  expect(names).not.toContain('许停')
  expect(names).not.toContain('石休')
  expect([...drivers, ...escorts].every(row => row.enterid === 'E3001')).toBe(true)
  expect(await request('web/tTranCars/list', { enterid: 'E2001' })).toMatchObject({ data: [] })
})

test('a driver with running transports keeps them under a new phone number, and can\'t be deleted', async () => {
  const request = requestAs('ysqy')
  const [driver] = (await request('web/tBasTranBind/list', { drivername: '马力' })).data
  const underWay = async (hisdriverid: string) => (await request('app/tranManifest/1/5', { hisdriverid, status: '3' })).data as unknown as { recordCount: number }
  const { recordCount } = await underWay(driver.drivertel)
  expect(recordCount).toBeGreaterThan(0)

  expect(await request('web/transportUnit/drivers/update', { ...driver, drivertel: '13800010002' })).toMatchObject({ code: 500 })
  expect(await request('web/transportUnit/drivers/update', { ...driver, drivertel: '13900139000' })).toMatchObject({ code: 200 })
  expect(await underWay('13900139000')).toMatchObject({ recordCount })
  expect(await request(`web/transportUnit/${driver.driverid}`, [], 'DELETE')).toMatchObject({ code: 500 })
})
