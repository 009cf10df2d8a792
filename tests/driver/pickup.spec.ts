import { manifests } from '../../server/routes/manifests/manifests'
import { escorts } from '../../server/routes/transport/transport'
import { expect, test } from '../app'

const pickUp = '/tranManifest/updateTranBindMKMedical'

test('scanning a hospital\'s code selects all its waiting manifests, and the driver can take less', async ({ app, server }) => {
  const statuses = () => manifests(server.db('morvek')).filter(({ id }) => ['20021', '20022'].includes(id)).map(({ status }) => status)
  await app.signIn('driver', 'morvek', 'driver')
  await app.showCode('E4001')
  await app.tap('医废扫码出库')
  await expect(app.screen.getByRole('checkbox', { checked: true })).toHaveCount(2)
  await expect(app.screen.getByText('0.098吨')).toBeVisible()

  await app.screen.getByRole('checkbox').filter({ hasText: '损伤性废物' }).click()
  await app.screen.getByLabel('实际移出量').fill('0.09')
  await app.tap('接单')
  await app.answer('实际移出量大于转移量')
  await app.screen.getByLabel('实际移出量').fill('0.08')
  await app.tap('接单')
  server.replyOnce(pickUp, { code: '500', message: '联单正在变更' })
  await app.tap('确定')
  await app.answer('联单正在变更')
  server.replyOnce(pickUp, { status: 503 })
  await app.tap('确定')
  await app.answer('没有收到服务器的答复')
  await app.tap('确定')
  await app.answer('上次提交没有收到答复', '再次提交')
  await app.answer('接单成功')
  expect(server.requests(pickUp).at(-1)).toEqual({
    driveruserid: 'U3101',
    owner: '',
    platenumber: '青A3D021',
    escortid: 'P3101',
    escortname: '高护',
    escorttel: '13800011001',
    idList: ['20021'],
    removenum: '0.08',
    outnum: '0.086',
  })

  await expect(app.screen.getByRole('checkbox', { checked: true })).toHaveCount(1)
  expect(statuses()).toEqual(['2', '0'])
})

test('an escort who has left is no longer preselected, and another one can be chosen', async ({ app, server }) => {
  const [, ...others] = escorts(server.db('morvek'))
  escorts(server.db('morvek')).shift()
  others.forEach((escort, index) => Object.assign(escort, { pkId: index + 1 }))
  await app.signIn('driver', 'morvek', 'driver')
  await app.showCode('E4001')
  await app.tap('无联单运输')
  await expect(app.screen.getByRole('textbox', { name: '运输车辆' })).toHaveValue('青A3D021')
  const field = app.screen.getByRole('textbox', { name: '押运员' })
  await field.click()
  await expect(app.screen.getByRole('option', { name: '司徒安全' })).toBeVisible()
  await expect(field).toHaveValue('')
  await app.screen.getByRole('option', { name: '司徒安全' }).click()
  await expect(field).toHaveValue('司徒安全 13800011002')
})

test('picking up waste without a manifest requires a car, but no escort', async ({ app, server }) => {
  const save = '/tranManifest/saveTranfinishNopaper'
  await app.signIn('driver2', 'morvek', 'driver')
  await app.showCode('E4001')
  server.replyOnce('/tranManifest/getCarAndEscortInfo', { code: 200, data: { platenumber: '', escortid: '' } })
  await app.tap('无联单运输')
  await app.tap('确定')
  await app.answer('请选择运输车辆！')
  await app.choose('运输车辆', '青A5Y901')
  server.replyOnce(save, { code: 500, message: '稍后再试' })
  await app.tap('确定')
  await app.answer('稍后再试')
  await app.tap('确定')
  await app.answer('操作成功')
  expect(server.requests(save).at(-1)).toEqual({
    driveruserid: 'U3102',
    drivertel: '13800010002',
    drivername: '牛劲',
    enterid: 'E4001',
    platenumber: '青A5Y901',
    escortid: '',
    escortname: '',
    escorttel: '',
  })
  await expect(app.screen.getByRole('dialog')).toHaveCount(0)
})
