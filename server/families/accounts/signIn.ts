import type { Call, Family } from '../../api'
import type { World } from '../../world'
import { randomUUID } from 'node:crypto'
import { isGoodPassword } from '../../../src/records/password'
import { refuse } from '../../api'
import { captchaPicture, captchaText } from '../../captcha'
import { accountNamed, accountWith, enterpriseOf, setPassword } from '../../people'
import { decrypt, publicKey } from '../../rsa'
import { appVersion } from '../../settings'
import { table } from '../../world'
import { notices } from './publications'

/** The captchas that haven't been solved yet, each with the token that identifies it. */
export const captchas = table((): { authImage: string, text: string }[] => [])

/** Issues a token and returns the data of the sign-in response. */
export function signIn(world: World, accountName: string) {
  const { account, authority, description = '', enterprise, id, isSgx, name, roles, userLevel = '' } = accountNamed(world, accountName)!
  const unit = enterpriseOf(world, enterprise)!
  const token = randomUUID()
  world.tokens.set(token, account)
  const type = authority ? '1' : '0'
  return {
    user: { account, createdBy: enterprise, credentialsType: '', description, enterName: unit.name, homeAddress: unit.area, id, isSgx: isSgx ? '1' : '0', name, organizationCode: '', parentCode: '', type },
    userLevel,
    userType: type,
    roleIds: roles,
    token,
  }
}

function signInWithPassword({ world, body }: Call) {
  const known = accountWith(world, body.account, decrypt(String(body.password))) ?? refuse('账号或密码错误')
  return signIn(world, known.account)
}

/** Sign-on through the government's app. Here its authorization code is simply the account name; the response has no user id. */
function signOn({ world, body }: Call) {
  const known = accountNamed(world, body.code) ?? refuse('系统无此用户！', 401)
  if (!known.authority)
    refuse('未经授权，不能访问系统！', 402)
  const { user, ...reply } = signIn(world, known.account)
  const { account, createdBy, name, homeAddress, description, isSgx, parentCode, type } = user
  return { ...reply, account, enterId: createdBy, mainUser: '1', description, loginName: name, area: homeAddress, isSgx, parentCode, user: { type } }
}

function newCaptcha({ world }: Call) {
  const captcha = { authImage: randomUUID(), text: captchaText() }
  captchas(world).push(captcha)
  return { authImage: captcha.authImage, imgData: captchaPicture(captcha.text).toString('base64') }
}

function updatePassword({ world, account, body }: Call) {
  const { authimage, vcode, oldPassword, newPassword, newPassword2 } = body
  const shown = captchas(world)
  const captcha = shown.findIndex(({ authImage, text }) => authImage === authimage && text === String(vcode).trim())
  if (captcha < 0)
    refuse('验证码错误')
  if (!accountWith(world, account.account, String(oldPassword)))
    refuse('原密码错误')
  if (newPassword !== newPassword2 || newPassword === oldPassword || !isGoodPassword(newPassword))
    refuse('新密码不符合要求')
  setPassword(world, account.account, newPassword)
  shown.splice(captcha, 1)
}

const releaseNotes = [
  { titleInfo: '电子联单', detail: '联单办结时可按台账批次逐一确认接收量。' },
  { titleInfo: '离线台账', detail: '无网络时填写的入库台账，联网后可一次提交。' },
  { titleInfo: '体验优化', detail: '列表加载更快，修复了若干已知问题。' },
]

export const signInFamily: Family = (business, mobile) => {
  for (const api of [business, mobile])
    api.get('/admin/getPublicKey', () => JSON.stringify(publicKey()), 'open')

  mobile.get('/admin/getAppVersion', () => appVersion, 'open')
  mobile.post('/admin/loginApp/', signInWithPassword, 'open')
  mobile.get('/loginOut/loginOut', ({ world, token }) => void world.tokens.delete(token))
  mobile.get('/admin/getImage/:time', newCaptcha)
  mobile.post('/admin/updatePassword', updatePassword)
  mobile.get('/admin/getNotice', ({ world }) => ({ content: notices(world)[0].title }))

  business.post('/admin/getNoticeForApp', () => releaseNotes, 'open')
  business.post('/fdzwlogin/oauthlogin', signOn, 'open')
}
