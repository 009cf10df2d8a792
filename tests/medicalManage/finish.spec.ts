import type { Edition } from '../../src/records/editions'
import type { App, Server } from '../app'
import { manifests } from '../../server/routes/manifests/manifests'
import { transportCode } from '../../src/records/scannedCodes'
import { expect, test } from '../app'

/** A manifest of medical waste that has arrived. */
const arrived = (server: Server, edition: Edition) => manifests(server.db(edition)).find(({ dataSource, status }) => dataSource === '6' && status === '4')!

async function openFinish(app: App, edition: Edition, paperno: string) {
  await app.signIn('operator', edition, 'tranmanifest', { role: 'jyqy', query: 'E2001' })
  await app.card(paperno).getByRole('button', { name: '联单办结' }).click()
}

test('in belmar the operator can end the transport of medical waste, and nothing is reported', async ({ app, server }) => {
  const manifest = Object.assign(arrived(server, 'belmar'), { status: '3', sendstatus: '5' })
  await openFinish(app, 'belmar', manifest.paperno)
  await app.tap('结束运输')
  await app.answer('请扫描司机出示的二维码！')
  await app.showCode(transportCode(manifest))
  await app.tap('扫描二维码')
  await app.answer('运输单位为')
  await app.tap('结束运输')
  await app.answer('是否确定结束联单')
  await app.answer('结束运输成功')
  await app.waitForScreen('tranmanifest')
  expect(manifest.status).toBe('4')
  expect(server.requests('/tBasTranManifest/sendManifest')).toEqual([])
})

test('in ostrel, clearing the facility also clears its name and method, and a failed finish keeps the form', async ({ app, page, server }) => {
  const path = '/basMedicalTranmanifest/tranfinish'
  const manifest = arrived(server, 'ostrel')
  await openFinish(app, 'ostrel', manifest.paperno)
  await app.waitForScreen('toMedicalfinishOSTREL')
  await app.choose('利用处置设施', '回转窑焚烧系统')
  await expect(app.screen.getByLabel('利用处置方式')).toHaveValue('D10')
  await app.screen.getByRole('textbox', { name: '利用处置设施' }).click()
  await app.tap('清除')
  await expect(app.screen.getByLabel('利用处置方式')).toHaveValue('')

  await app.screen.getByRole('radio', { name: '拒收' }).click()
  await app.screen.getByLabel('接收量').fill('0.01')
  await app.choose('是否存在重大差异', '数量')
  await app.screen.getByLabel('差异描述').fill('少一箱')
  server.replyOnce(path, { code: 101, message: '联单正在变更' })
  await app.tap('办结')
  await app.answer('联单正在变更')
  await app.tap('办结')
  await expect(page.getByText('联单办结成功！')).toBeVisible()
  await app.waitForScreen('disposalunit')
  const received = { receptionopinion: '1', receptionmass: '0.01', facilityid: '', facilityname: '', disposaltype: '', wastename: '感染性废物', planwasteid: 'PW40011' }
  expect(server.requests(path).at(-1)).toMatchObject({ ...received, tranManifestId: manifest.id, tranManifwaste: [{ ...received, id: manifest.wasteList[0].pkId }] })
  expect(manifest.status).toBe('5')
})
