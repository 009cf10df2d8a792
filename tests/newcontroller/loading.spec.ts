import type { App } from '../app'
import { Buffer } from 'node:buffer'
import { manifests } from '../../server/families/manifests/manifests'
import { expect, signInEarlier, test } from '../unloaded'

const files = (...names: string[]) => names.map(name => ({ name, mimeType: 'application/pdf', buffer: Buffer.from(name) }))

async function photograph({ screen }: App, stages: string[]) {
  for (const stage of stages)
    await screen.getByLabel(stage).setInputFiles(files(`${stage}1.pdf`, `${stage}2.pdf`))
}

test('a producer shows the three stages of loading, and the waste leaves his ledger', async ({ app, server }) => {
  test.slow()
  const manifest = manifests(server.world('belmar')).find(({ status, enterid, wasteList }) => enterid === 'E1001' && status === '0' && wasteList.length === 1)!
  Object.assign(manifest, { status: '1', drivername: '马力', platenumbe: '青A3D021', resPaperno: manifest.paperno })
  await signInEarlier(app, 'producer', 'belmar', 'transferList')
  await app.screen.locator('.card').filter({ hasText: manifest.paperno }).getByRole('button', { name: '上传照片' }).click()
  await app.isAt('uploadPhonePage')

  await photograph(app, ['装车前', '装车中'])
  await app.tap('提交')
  await app.answer('已对照车辆照片，确认提交照片?', '确认')
  await app.answer('上传照片种类不全，请重新拍照')
  expect(server.requests('/filezilla/insertphoto')).toHaveLength(0)

  // A file that fails goes, and the next one is sent all the same.
  server.reply('/filezilla/upload', { status: 503 })
  await photograph(app, ['装车后'])
  await expect(app.page.getByRole('status')).toHaveText('装车后1.pdf上传失败，请重新选择')
  await app.tap('提交')
  await app.answer('已对照车辆照片，确认提交照片?', '确认')
  await app.answer('上传照片成功')
  await app.answer('数据上传成功')
  await app.isAt('transferList')
  const [{ fileList }] = server.requests('/filezilla/insertphoto')
  expect(JSON.parse(fileList).map(({ stageflag }: { stageflag: string }) => stageflag)).toEqual(['0', '0', '1', '1', '2'])
  expect(manifest).toMatchObject({ status: '2', outPerson: '张三' })
})
