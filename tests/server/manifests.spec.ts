import type { Manifest } from '../../src/records/manifest'
import { expect, test } from '@playwright/test'
import { manifestScanCodes } from '../../server/routes/manifests/manifestNumbers'
import { today } from '../../src/records/dates'
import { system } from './system'

type RowFilter = (row: Manifest) => boolean

const isAtHospital: RowFilter = ({ enterid, status }) => enterid === 'E4001' && status === '0'

const lists: { name: string, who: string, list: object, count: object, shows: RowFilter }[] = [
  {
    name: 'manifests that wait for the producer\'s hand-over',
    who: 'cfqy',
    list: { enterid: 'E1001', dataSource: 'onuse', status: 1, isGreen: '0', paperno: '' },
    count: { role: 'cfqydb', query: 'E1001', status: 1 },
    shows: ({ enterid, status }) => enterid === 'E1001' && status === '1',
  },
  {
    name: 'manifests that an operator has to finish',
    who: 'jyqy',
    list: { jenterid: 'E2001', status: 4 },
    count: { role: 'jyqy', query: 'E2001', status: '4' },
    shows: ({ jenterid, status }) => jenterid === 'E2001' && status === '4',
  },
  {
    name: 'manifests that an operator finished today',
    who: 'jyqy',
    list: { jenterid: 'E2001', status: 5, jtime: today() },
    count: { role: 'jyqytoday', query: 'E2001', status: 5 },
    shows: ({ jenterid, status, jtime }) => jenterid === 'E2001' && status === '5' && jtime!.startsWith(today()),
  },
  {
    name: 'a driver\'s cross-province transports',
    who: '13800010001',
    list: { drivertel: '13800010001', status: 3, tranmanifesttype: '2' },
    count: { role: 'sj', query: 'U3101', status: 3, tranmanifesttype: 2 },
    shows: ({ drivertel, status, tranManifestType }) => drivertel === '13800010001' && status === '3' && tranManifestType === '2',
  },
  {
    name: 'manifests that a driver can take',
    who: '13800010001',
    list: { driverid: 'U3101', status: 0 },
    count: { role: 'ysqy', query: 'E3001', status: 0, driverid: 'U3101' },
    shows: ({ yenterid, status }) => yenterid === 'E3001' && status === '0',
  },
  {
    name: 'manifests that wait for a driver at a hospital',
    who: '13800010001',
    list: { enterid: 'E4001', status: 0, dataSource: 6 },
    count: { role: 'ysqy', query: 'E3001', status: 0, driverid: 'U3101', dataSource: 6, enterid: 'E4001' },
    shows: isAtHospital,
  },
  {
    name: 'all manifests that a driver has transported',
    who: '13800010002',
    list: { hisdriverid: 'U3102', drivertel: '13800010002' },
    count: { role: 'lsldsj', query: 'U3102' },
    shows: ({ drivertel }) => drivertel === '13800010002',
  },
]

for (const { name, who, list, count, shows } of lists) {
  test(`the list and the counter agree: ${name}`, async () => {
    const request = system().as(who)
    const page = async (body: object) => (await request('app/tranManifest/1/100', body)).data.result as Manifest[]
    const ids = (rows: Manifest[]) => rows.map(({ id }) => id)

    const rows = await page(list)
    expect(ids(rows)).toEqual(ids((await page({})).filter(shows)))
    expect(rows.length).toBeGreaterThan(0)
    expect(await request('app/tranManifest/count', count)).toMatchObject({ code: '200', data: rows.length })
  })
}

test('a driver who isn\'t allowed to take manifests is offered none', async () => {
  const request = system().as('13800010002')
  expect((await request('app/tranManifest/1/5', { driverid: 'U3102', status: 0 })).data.recordCount).toBe(0)
})

test('a manifest can be opened only by its participants and the authorities of their areas', async () => {
  const { as } = system()
  const crossProvince = '20008'
  const inProvince = '20007'
  const canOpen = async (who: string, id: string) => (await as(who)(`web/tranManifest/getTranPlan3/${id}`)).code === 200
  for (const who of ['cfqy', 'ysqy', '13800010001', 'sheng', 'shi', 'qu', 'guojia', 'jyqy2', 'waisheng'])
    expect(await canOpen(who, crossProvince), who).toBe(true)
  for (const who of ['cfqy2', 'yfqy', 'jyqy2', 'waisheng'])
    expect(await canOpen(who, inProvince), who).toBe(false)
})

test('positions from a driver\'s phone are added to the track, and duplicates only once', async () => {
  const { as, app } = system('pelvar')
  const send = async (change = {}) => {
    const body = { driveruserid: 'U3101', drivertel: '13800010001', longitude: 116.5, latitude: 39.86, speed: 60, time: `${today()} 23:59:58`, ...change }
    return (await app.request('http://x/pelvar/app/tranManifest/savePoint', { method: 'POST', body: JSON.stringify(body) })).json()
  }
  const line = async () => (await as('jyqy')('web/tranManifest/getGaodeManageTranPlanLine', { tranmanifestid: '20007' })).data as object[]
  const before = await line()

  expect(await send({ drivertel: '13800010002' })).toMatchObject({ code: '500' })
  for (const time of [`${today()} 23:59:58`, `${today()} 23:59:58`, `${today()} 23:59:59`])
    expect(await send({ time })).toMatchObject({ code: '200' })
  expect(await line()).toEqual([...before, { lng: 116.5, lat: 39.86 }, { lng: 116.5, lat: 39.86 }])
})

test('in belmar, a manifest under way has a track that begins where the planned route does', async () => {
  const { as } = system('belmar')
  const routeOf = async (tranmanifestid: string) => (await as('cfqy')('web/tranManifest/getGaodeLine', { tranmanifestid })).data as { lng: number }[]
  const plannedRoute = await routeOf('20001')
  const track = await routeOf('20007')
  expect(track[0]).toEqual(plannedRoute[0])
  expect(track.length).toBeGreaterThan(150)
  expect(track.at(-1)!.lng).toBeLessThan(plannedRoute.at(-1)!.lng)
})

test('the national platform\'s page reports missing steps one by one, without a sign-in', async () => {
  const { app, fillIn, find, dispatch, handOver } = system('pelvar')
  const { data: { id } } = await fillIn({ 废矿物油: '0.7' })
  const reportToPlatform = async () => (await app.request(`http://x/pelvar/national/indexApp.html?params=${id}`, { method: 'POST' })).text()

  expect(await find(id)).toMatchObject({ resPaperno: null })
  expect(await reportToPlatform()).toContain('联单填领报送成功')
  const { resPaperno } = await find(id)
  expect(resPaperno).toMatch(/^\d{18}$/)
  await dispatch(id)
  await handOver(id)
  expect(await reportToPlatform()).toContain('转移出库报送成功')
  expect(await reportToPlatform()).toContain('已报送，无需重复报送')
  expect(await find(id)).toMatchObject({ resPaperno, sendstatus: '1' })
})

test('a driver can end all their transports at once, but none if one of them isn\'t under way', async () => {
  const driver = system('falden').as('13800010001')
  const underWay = async () => (await driver('app/tranManifest/1/10', { drivertel: '13800010001', status: 3 })).data.result as Manifest[]
  const ids = (await underWay()).map(({ id }) => id)

  expect(await driver('app/tranManifest/finishMultipleTran', [...ids, '20006'])).toMatchObject({ code: '500' })
  expect(await underWay()).toHaveLength(ids.length)
  expect(await driver('app/tranManifest/finishMultipleTran', ids)).toMatchObject({ code: '200' })
  for (const id of ids)
    expect((await driver(`web/tranManifest/getTranPlan3/${id}`)).data).toMatchObject({ status: '4', sendstatus: '2' })
})

test('the manifest code on the start page belongs to a manifest that is waiting for the driver', async () => {
  const driver = system('belmar').as('13800010001')
  const { paperno } = JSON.parse(manifestScanCodes.find(({ title }) => title.includes('马力'))!.text)
  expect((await driver('app/tranManifest/1/1', { paperno, drivertel: '13800010001', status: 2 })).data.result).toMatchObject([{ paperno }])
})

test('medical waste is collected without a hand-over, and a driver may take less of it', async () => {
  const { as } = system('morvek')
  const driver = as('13800010001')
  const carrier = as('ysqy')
  const waiting = async () => (await driver('app/tranManifest/1/10', { enterid: 'E4001', status: 0, dataSource: 6 })).data.result as Manifest[]
  const detail = async (id: string) => (await driver(`web/tranManifest/getTranPlan3/${id}`)).data as Manifest
  const [first, second] = await waiting()
  const crew = { driverid: 'D3102', platenumbe: '青A5Y901', escortid: '' }

  expect(await carrier('app/tranManifest/updateMedicalTranManifest', { manifestid: first.id })).toMatchObject({ code: '500' })
  for (const driverid of ['D3101', 'D3102'])
    expect(await carrier('app/tranManifest/updateTranBindByApp', { ...crew, driverid, pkId: first.id })).toMatchObject({ code: '200' })
  expect(await detail(first.id)).toMatchObject({ status: '0', drivertel: '13800010002' })
  expect(await carrier('app/tranManifest/updateMedicalTranManifest', { manifestid: first.id })).toMatchObject({ code: '200' })
  expect(await detail(first.id)).toMatchObject({ status: '2', sendstatus: '1' })

  const pickup = { driveruserid: 'U3101', platenumber: '青A5Y901', escortid: '', idList: [second.id], outnum: second.outnum }
  expect(await driver('app/tranManifest/updateTranBindMKMedical', { ...pickup, removenum: '99' })).toMatchObject({ code: '500' })
  expect(await driver('app/tranManifest/updateTranBindMKMedical', { ...pickup, removenum: '0.005' })).toMatchObject({ code: '200' })
  expect(await detail(second.id)).toMatchObject({ status: '2', drivertel: '13800010001', wasteList: [{ outnum: '0.005' }] })
  expect(await waiting()).toEqual([])
})

test('where wastes are received one by one, the last one finishes the manifest', async () => {
  const operator = system('ostrel').as('jyqy')
  const row = async () => (await operator('app/tranManifest/1/1', { paperno: '', jenterid: 'E2001', status: 4, enterid: 'E1001', wastename: '废油漆桶' })).data.result[0] as Manifest
  const receive = async ({ id, wasteid, outnum }: Manifest) =>
    operator('web/tranManifest/tranfinish', { tranManifestId: id, tranManifwasteId: wasteid, receptionopinion: '0', receptionmass: outnum })

  const first = await row()
  expect(await receive(first)).toMatchObject({ code: 200 })
  const second = await row()
  expect(second).toMatchObject({ id: first.id, wastename: '废油漆桶' })
  expect(await receive(second)).toMatchObject({ code: 200 })
  expect((await operator(`web/tranManifest/getTranPlan3/${first.id}`)).data).toMatchObject({ status: '5', sendstatus: '3' })
})
