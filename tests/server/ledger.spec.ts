import { expect, test } from '@playwright/test'
import { createApp } from '../../server/app'
import { ledger } from '../../server/routes/ledgers/ledger'

/** The business API of a fresh system, for one signed-in account. */
function server(account = 'cfqy') {
  const { app, db } = createApp()
  const database = db('belmar')
  database.tokens.set('token', account)
  const request = (path: string, init: RequestInit) => app.request(`http://x/belmar${path}`, { ...init, headers: { Authorization: 'token' } })
  return {
    db: database,
    request,
    post: async (path: string, body: object = {}) => await (await request(`/web${path}`, { method: 'POST', body: JSON.stringify(body) })).json(),
  }
}

const entry = {
  wastename: '废矿物油',
  wastecode: '900-249-08',
  unit: '3',
  createtime: '2026-01-05 08:00:00',
  intime: '2026-01-05 09:00:00',
  inboundnum: '1.1',
  storageType: '贮存库',
  packageType: '1',
  packagenum: '2',
  facilityName: '数控加工中心',
  sendee: '何仓',
  leader: '张三',
  transportPerson: '罗运',
}

const outbound = {
  outtime: '2026-01-06 08:00:00',
  outEndTime: '2026-01-06 09:00:00',
  storage: 'ZL1001',
  storagelocation: 'R9',
  transportPerson: '罗运',
  outPerson: '何仓',
  disposalPerson: '张三',
}

test('a recorded entry is in stock, and no more than its quantity can be taken out', async () => {
  const { post } = server()
  const { data: saved } = await post('/accountInbound/save', entry)
  const stock = async () => (await post('/accountInbound/1/5', { batchnumber: saved.batchnumber, status: 'onuse' })).data
  const takeOut = (...quantities: string[]) => post('/accountInbound/saveAccountOutbound', { ...outbound, wasteResult: quantities.map(outNum => ({ id: saved.id, outNum })) })

  expect(await stock()).toMatchObject({ recordCount: 1, result: [{ id: saved.id, inboundnum: '1.1', surplus: '1.1' }] })
  expect(await takeOut('0.8')).toMatchObject({ code: 200 })
  expect(await stock()).toMatchObject({ result: [{ surplus: '0.3' }] })
  expect(await takeOut('0.2', '0.2')).toMatchObject({ code: 500, message: expect.stringContaining('出库量大于库存量') })
  expect(await stock()).toMatchObject({ result: [{ surplus: '0.3' }] })
  expect(await takeOut('0.3')).toMatchObject({ code: 200 })
  expect(await stock()).toMatchObject({ recordCount: 0 })

  const { data: actions } = await post('/tBasAccountQrcodeAction/list', { ewmwb: saved.ewmwb })
  expect(actions.map(({ actionNum }: { actionNum: string }) => actionNum)).toEqual(['1.1', '0.8', '0.3'])
})

for (const [name, change, message] of [
  ['without a waste', { wastecode: '' }, '请选择危险废物'],
  ['with half a barrel', { unit: '2' }, '单位为桶,请输入整数!'],
  ['with a quantity in scientific notation', { inboundnum: '1e3' }, '请输入正确的入库量'],
] as const) {
  test(`an entry ${name} is refused`, async () => {
    const { post, db } = server()
    const before = ledger(db).length
    expect(await post('/accountInbound/save', { ...entry, ...change })).toMatchObject({ code: 500, message })
    expect(ledger(db)).toHaveLength(before)
  })
}

test('an enterprise can neither see nor take out the stock of another one', async () => {
  const { post, db } = server('cfqy2')
  const othersEntry = ledger(db).find(({ enterid }) => enterid === 'E1001')!
  expect((await post('/accountInbound/1/100')).data.result.every(({ enterid }: { enterid: string }) => enterid === 'E1002')).toBe(true)
  expect(await post('/accountInbound/saveAccountOutbound', { ...outbound, wasteResult: [{ id: othersEntry.id, outNum: '0.1' }] })).toMatchObject({ code: 500 })
  expect(ledger(db).find(({ id }) => id === othersEntry.id)).toMatchObject({ surplus: '1.25' })
})

test('taking waste out of several entries works for all of them or for none', async () => {
  const { post, db } = server()
  const stock = () => ledger(db).slice(0, 2).map(({ surplus }) => surplus)
  const [first, second] = ledger(db)
  const takeOut = (...quantities: string[]) => post('/accountInbound/saveAccountOutbound', { ...outbound, wasteResult: [{ id: first.id, outNum: quantities[0] }, { id: second.id, outNum: quantities[1] }] })

  expect(await takeOut('1', '99')).toMatchObject({ code: 500, message: expect.stringContaining('出库量大于库存量') })
  expect(stock()).toEqual(['1.25', '0.8'])
  expect(await takeOut('1', '0.8')).toMatchObject({ code: 200 })
  expect(stock()).toEqual(['0.25', '0'])
})

test('an uploaded image is served as an image, but an HTML page only as a download', async () => {
  const { request } = server()
  const headersOf = async (type: string) => {
    const body = new FormData()
    body.append('file', new File(['<script>alert(1)</script>'], '液位计.html', { type }))
    const { data } = await (await request('/web/upFile/uploadWaterMeasureFile', { method: 'POST', body })).json()
    return (await request(`/files${data.filePath}`, {})).headers
  }
  expect((await headersOf('image/png')).get('content-type')).toBe('image/png')
  const page = await headersOf('text/html')
  expect(page.get('content-type')).toBe('application/octet-stream')
  expect(page.get('content-disposition')).toContain('attachment')
  expect(page.get('content-security-policy')).toContain('sandbox')
})
