import { decodePersonalCode, encodePersonalCode } from '../../src/mobile/newcontroller/shared/personalCode'
import { App } from '../app'
import { expect, signInToFirstGeneration, test } from '../unloaded'

const key = '52049173'
const person = { username: 'jyqy', userAccount: 'jyqy', userRoleList: [{ name: '经营单位' }] }

test('a personal code can be read again with its key, and any other code is rejected', () => {
  const code = encodePersonalCode({ ...person, password: 'secret' } as typeof person, key)
  expect(decodePersonalCode(code, key)).toEqual(person)
  // 64 bytes of text fill their last block, so a whole block of padding follows.
  const roles = { username: '', userAccount: '', userRoleList: [] }
  const length = JSON.stringify(roles).length
  const full = { ...roles, username: 'x'.repeat(64 - length) }
  expect(atob(encodePersonalCode(full, key))).toHaveLength(80)
  expect(decodePersonalCode(encodePersonalCode(full, key), key)).toEqual(full)
  for (const other of ['', '联单编号：2024', 'https://example.cn', code.slice(4), btoa('x'.repeat(16))])
    expect(decodePersonalCode(other, key)).toBeUndefined()
  expect(decodePersonalCode(code, '12345678')).toBeUndefined()
})

test('an authority reads the personal code that an operator shows', async ({ app, server, browser }) => {
  await signInToFirstGeneration(app, 'operator', 'belmar', 'management')
  await app.tap('我的二维码')
  const code = app.screen.getByRole('img', { name: '二维码' })
  await expect(code).toBeVisible()

  const context = await browser.newContext()
  const authority = new App(server, await context.newPage())
  await signInToFirstGeneration(authority, 'province', 'belmar', 'administration')
  await authority.showCode('https://example.cn')
  await authority.tap('扫描二维码')
  await authority.waitForScreen('administration')
  await authority.lookAt(code)
  await authority.tap('扫描二维码')
  await authority.waitForScreen('qrcodeInformation')
  await expect(authority.screen).toContainText('jyqy')
  await expect(authority.screen).toContainText('经营单位')
  await context.close()
})
