import { expect, test } from '@playwright/test'
import { createApp } from '../../server/app'
import { addAccount, addEnterprise, demoPassword } from '../../server/people'
import { captchas } from '../../server/routes/accounts/signIn'
import { encrypt } from '../../src/shell/rsa'

function createClient() {
  const { app, db } = createApp()
  let token = ''
  async function request(path: string, body?: object) {
    const headers = { 'content-type': 'application/json', ...token && { authorization: token } }
    const reply = await app.request(`http://x/belmar/app${path}`, body ? { method: 'POST', headers, body: JSON.stringify(body) } : { headers })
    return await reply.json()
  }
  async function signIn(account: string, password: string) {
    const key = JSON.parse((await request('/admin/getPublicKey')).data)
    const reply = await request('/admin/loginApp/', { account, password: encrypt(password, key) })
    token = reply.data?.token ?? ''
    return reply
  }
  return { request, signIn, db: db('belmar') }
}

test('signing in takes the right password, and signing out ends the session', async () => {
  const { request, signIn } = createClient()

  expect(await signIn('cfqy', `${demoPassword}x`)).toMatchObject({ code: '500', message: '账号或密码错误', data: null })
  expect(await signIn('nobody', demoPassword)).toMatchObject({ code: '500' })
  expect(await request('/admin/loginApp/', { account: 'cfqy', password: 'f'.repeat(256) })).toMatchObject({ code: '500' })
  expect(await request('/admin/getNotice')).toMatchObject({ code: '100' })

  expect(await signIn('cfqy', demoPassword)).toMatchObject({ code: '200', data: { user: { createdBy: 'E1001' }, roleIds: ['wxfwcsy'] } })
  expect(await request('/admin/getNotice')).toMatchObject({ code: '200' })
  await request('/loginOut/loginOut')
  expect(await request('/admin/getNotice')).toMatchObject({ code: '100' })
})

test('a changed password takes the place of the old one, for this account only', async () => {
  const { request, signIn, db } = createClient()
  await signIn('cfqy', demoPassword)
  const { authImage } = (await request('/admin/getImage/2026-01-01%2008:00:00')).data
  const change = { oldPassword: demoPassword, newPassword: 'Xin#2027', newPassword2: 'Xin#2027', authimage: authImage, vcode: captchas(db)[0].text }

  for (const mistake of [{ vcode: 'x' }, { oldPassword: 'x' }, { newPassword2: 'x' }, { newPassword: 'x', newPassword2: 'x' }])
    expect(await request('/admin/updatePassword', { ...change, ...mistake })).toMatchObject({ code: '500' })
  expect(await request('/admin/updatePassword', change)).toMatchObject({ code: '200' })

  expect(await signIn('cfqy', demoPassword)).toMatchObject({ code: '500' })
  expect(await signIn('cfqy', 'Xin#2027')).toMatchObject({ code: '200' })
  expect(await signIn('jyqy', demoPassword)).toMatchObject({ code: '200' })
})

test('an account added while the server runs can sign in at once, and its name must be unique', async () => {
  const { signIn, db } = createClient()
  const { id: enterprise } = addEnterprise(db, { name: '云溪快运有限公司', area: '660103', address: '云溪县北街1号', contact: '安速', phone: '13900099001' })
  addAccount(db, { account: '13800099001', name: '安速', enterprise, roles: ['sj'], password: 'Siji#9001' })

  expect(await signIn('13800099001', demoPassword)).toMatchObject({ code: '500' })
  expect(await signIn('13800099001', 'Siji#9001')).toMatchObject({ code: '200', data: { user: { enterName: '云溪快运有限公司', homeAddress: '660103' }, roleIds: ['sj'] } })
  expect(() => addAccount(db, { account: 'cfqy', name: '安速', enterprise, roles: ['sj'] })).toThrow('账号已存在')
})
