import { manifests } from '../../server/families/manifests/manifests'
import { expect, signInEarlier, test } from '../unloaded'

test('a driver takes an order on the spot, and adds a manifest that was loaded without a driver by its code', async ({ phone, server }) => {
  const driver = await phone('driver', 'belmar')
  await signInEarlier(driver, 'driver', 'belmar', 'driverRole')
  await driver.tap('累计旅程')
  await driver.answer('移动端暂未开启该功能模块')
  await driver.tap('现场接单')
  await driver.isAt('sceneReport')
  await driver.screen.locator('.card').first().click()
  await driver.choose('车牌号', '青A3D021')
  await driver.tap('确认派遣')
  await driver.answer('请填写车牌号和押运员信息')
  await driver.choose('押运员', '高护')
  await driver.tap('确认派遣')
  await driver.answer('是否确认进行派遣？')
  await driver.answer('提交成功')
  await driver.isAt('driverRole')
  const [taken] = server.requests('/TransportDWdaiqueren/insertRELATION')
  expect(taken).toMatchObject({ carId: 'C3101', enterId: 'E3001', escortId: 'P3101' })

  await driver.showCode('https://example.com')
  await driver.tap('扫描联单')
  await driver.answer('没有对应联单信息，请重新确认')
  await driver.isAt('driverRole')
  await driver.tap('位置上报')
  await driver.answer('提交失败：没有找到该联单')

  const loaded = manifests(server.world('belmar')).find(({ status, yenterid, wasteList }) => status === '2' && yenterid === 'E3001' && wasteList.length === 1)!
  Object.assign(loaded, { drivername: '', drivertel: '' })
  await driver.showCode(loaded.paperno)
  await driver.tap('扫描联单')
  await driver.tap('添加联单')
  await driver.answer('添加联单')
  await driver.answer('提交成功')
  expect(loaded.drivertel).toBe('13800010001')
})
