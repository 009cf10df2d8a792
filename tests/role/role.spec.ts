import type { Edition } from '../../src/records/editions'
import { regulatorRole } from '../../server/peopleSeed'
import { manifestNamed } from '../../server/routes/manifests/manifests'
import { tilesOf as authorityTiles } from '../../src/mobile/administration/tiles'
import { tilesOf as operatorTiles } from '../../src/mobile/disposalunit/tiles'
import { tilesOf as driverTiles } from '../../src/mobile/driver/tiles'
import { tilesOf as producerTiles } from '../../src/mobile/productwaste/tiles'
import { supportOf } from '../../src/mobile/role/support'
import { workScreenOf } from '../../src/mobile/role/work'
import { tilesOf } from '../../src/records/hubTiles'
import { isGoodPassword } from '../../src/records/password'
import { userKindsOf } from '../../src/records/roles'
import { expect, test } from '../app'
import { isTracked } from '../device/inPage'

function openTiles(edition: Edition, roles: string[], isAuthority = false) {
  const userKinds = userKindsOf({ roles, isAuthority, regulatorRoles: [regulatorRole], edition })
  return tilesOf(edition, userKinds, roles).map(row => row.filter(tile => !tile.isDisabled).map(tile => tile.label).join(' ')).join(' | ')
}

test('the role hub offers the homes that belong to the user\'s roles', () => {
  const cases: [Edition, string[], string, boolean?][] = [
    ['belmar', ['wxfwcsy', 'jydw'], '产废企业 经营企业'],
    ['belmar', ['warehouse'], '异地仓库'],
    ['pelvar', ['sjqy', 'dcjzzyd', 'ylfw-yfwd'], ''],
    ['falden', ['sjwd', 'ylfwcsy'], '医废企业 电池网点'],
    ['ostrel', ['ADMIN_ROLE'], '管理部门', true],
    ['morvek', [regulatorRole], '管理部门'],
    ['R37', ['wxfwcsy', 'jydw', 'ysdw'], '产废企业 经营企业 运输企业'],
    ['R37', ['ylfwcsy'], '规范化考核'],
    ['R37', ['sjwd', 'sj'], '司机 | 入库 出库 知识库 | 扫一扫'],
    ['R37', ['sjzcd', 'jydw'], '经营企业 转运点'],
    ['R37', ['sjzcd', 'jydw', 'wxfwcsy'], '产废企业 经营企业 | 转运点'],
    ['R37', ['sjzcd', 'wxfwcsy'], ''],
    ['R37', ['dcjzzyd'], '转运点 规范化考核'],
  ]
  expect(cases.map(([edition, roles, , isAuthority]) => openTiles(edition, roles, isAuthority))).toEqual(cases.map(([, , tiles]) => tiles))
})

test('an edition with an unknown name has the default tiles', () => {
  const tilesIn = (edition: Edition) => [tilesOf(edition, new Set(), []), producerTiles(edition, []), operatorTiles(edition, []), driverTiles(edition, false), authorityTiles(edition, '1')]
  expect(tilesIn('other' as Edition)).toEqual(tilesIn('pelvar'))
})

test('in the national edition, the screen behind the work tab depends on the user\'s area and roles', () => {
  const cases: [string, string, string[], string | null][] = [
    ['000000', '0', ['x'], 'nationaldepartment'],
    ['310000', '1', ['x'], 'nationaldepartment'],
    ['310000', '0', ['x'], 'rolepage'],
    ['410000', '1', ['x'], 'rolepage'],
    ['110000', '1', ['ADMIN_ROLE'], null],
  ]
  expect(cases.map(([homeAddress, userType, roles]) => workScreenOf({ homeAddress, userType } as any, roles))).toEqual(cases.map(([, , , screen]) => screen))
})

test('in the national edition, only the province with a support number of its own sees that one', () => {
  const phoneOf = (supportprefix: string, homeAddress: string) => supportOf({ apptype: 'R37', supportphone: '1', supportphone2: '2', supportprefix } as any, homeAddress)?.phone
  expect([phoneOf('66', '660101'), phoneOf('66', '110000'), phoneOf('', '')]).toEqual(['2', '1', '1'])
})

test('a driver with a running transport is tracked after signing in, and starts on the driver\'s home', async ({ app, context, page, server }) => {
  await context.grantPermissions(['geolocation'])
  await context.setGeolocation({ longitude: 116.4, latitude: 39.9 })
  await app.signIn('driver', 'morvek')
  await expect.poll(() => server.requests('/tranManifest/savePoint').length).toBeGreaterThan(0)
  await app.waitForScreen('driver')
  await app.tap('返回')
  await app.waitForScreen('rolepage')
  await page.goBack()
  await app.waitForScreen('login')
})

test('dunmar: a driver under way within the province also starts on the driver\'s home, but isn\'t tracked', async ({ app, server }) => {
  manifestNamed(server.db('dunmar'), '20008').status = '4'
  await app.signIn('driver', 'dunmar')
  await app.waitForScreen('driver')
  expect(await isTracked(app)).toBe(false)
})

test('a user whose role has no home in an edition is told so, and the start page shows it as inactive', async ({ app, page, server }) => {
  await page.goto(`http://localhost:${server.port}/`)
  const hospital = page.getByRole('link', { name: '医废企业' })
  await expect(hospital).toHaveClass('idle')
  await page.getByText('belmar', { exact: true }).click()
  await expect(hospital).not.toHaveClass('idle')

  await app.signIn('hospital', 'morvek')
  await expect(app.screen.getByText('您的账号还没有可用的角色')).toBeVisible()
})

test('an outlet is told if a scanned code isn\'t a battery label, or if the server fails', async ({ app, server }) => {
  await app.signIn('outlet', 'R37')
  await app.showCode('{"ewmwb":"not a battery"}')
  await app.tap('扫一扫')
  await app.answer('扫描二维码错误，不是标签二维码！')
  server.replyOnce('/batteryQrCode/listBatteryQrCode', { code: 500, message: '系统繁忙' })
  await app.showCode('6601010001202601010001')
  await app.tap('扫一扫')
  await app.answer('系统繁忙')
  await expect(app.page.getByRole('alertdialog')).toHaveCount(0)
})

test('a password needs at least 8 characters with a letter, a digit and a permitted special character', () => {
  const cases = { 'A123456#': true, 'abcdefg1_': false, 'abcdefg!': false, '1234567!': false, 'a1!': false, 'abc 123!': false }
  expect(Object.keys(cases).map(isGoodPassword)).toEqual(Object.values(cases))
})

test('a new password is checked and sent, and then the user has to sign in again', async ({ app, page, server }) => {
  await app.signIn('producer', 'dunmar', 'toPwd')
  const fill = (label: string, text: string) => app.screen.getByLabel(label, { exact: true }).fill(text)
  const formatError = app.screen.getByText('请填写正确格式密码')
  await fill('新密码', 'New_12345')
  await expect(formatError).toHaveCount(0)
  await fill('原密码', 'Old@12345')
  await expect(formatError).toHaveCount(1)
  await fill('新密码', 'New@12345')
  await fill('确认密码', 'New@54321')
  await fill('验证码', 'abcd')
  await app.tap('确定')
  await app.answer('两次输入密码不一致，请确认')
  expect(server.requests('/admin/updatePassword')).toHaveLength(0)

  await fill('确认密码', 'New@12345')
  await fill('验证码', 'abcd')
  server.replyOnce('/admin/updatePassword', { status: 503 })
  await app.tap('确定')
  await expect(page.getByText('网络连接异常,请重试...')).toBeVisible()
  server.replyOnce('/admin/updatePassword', { code: '200' })
  await app.tap('确定')
  await app.answer('修改成功')
  await app.waitForScreen('login')
})
