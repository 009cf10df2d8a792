import type { Call, RouteGroup } from '../../api'
import type { Database } from '../../db'
import { randomUUID } from 'node:crypto'
import { isGoodPassword } from '../../../src/records/password'
import { refuse } from '../../api'
import { captchaPicture, captchaText } from '../../captcha'
import { table } from '../../db'
import { accountNamed, authenticate, enterpriseOf, setPassword } from '../../people'
import { decrypt, publicKey } from '../../rsa'
import { appVersion } from '../../settings'
import { notices } from './publications'

/** The captchas that haven't been solved yet, each with the token that identifies it. */
export const captchas = table((): { authImage: string, text: string }[] => [])

/** Issues a token and returns the data of the sign-in response. */
export function signIn(db: Database, accountName: string) {
  const { account, authority, description = '', enterprise, id, isSgx, name, roles, userLevel = '' } = accountNamed(db, accountName)!
  const unit = enterpriseOf(db, enterprise)!
  const token = randomUUID()
  db.tokens.set(token, account)
  const type = authority ? '1' : '0'
  return {
    user: { account, createdBy: enterprise, credentialsType: '', description, enterName: unit.name, homeAddress: unit.area, id, isSgx: isSgx ? '1' : '0', name, organizationCode: '', parentCode: '', type },
    userLevel,
    userType: type,
    roleIds: roles,
    token,
  }
}

function signInWithPassword({ db, body }: Call) {
  const account = authenticate(db, body.account, decrypt(String(body.password))) ?? refuse('账号或密码错误')
  return signIn(db, account.account)
}

/** Sign-on through the government's app. Here its authorization code is simply the account name; the response has no user id. */
function signOn({ db, body }: Call) {
  const storedAccount = accountNamed(db, body.code) ?? refuse('系统无此用户！', 401)
  if (!storedAccount.authority)
    refuse('未经授权，不能访问系统！', 402)
  const { user, ...reply } = signIn(db, storedAccount.account)
  const { account, createdBy, name, homeAddress, description, isSgx, parentCode, type } = user
  return { ...reply, account, enterId: createdBy, mainUser: '1', description, loginName: name, area: homeAddress, isSgx, parentCode, user: { type } }
}

function newCaptcha({ db }: Call) {
  const captcha = { authImage: randomUUID(), text: captchaText() }
  captchas(db).push(captcha)
  return { authImage: captcha.authImage, imgData: captchaPicture(captcha.text).toString('base64') }
}

function updatePassword({ db, account, body }: Call) {
  const { authimage, vcode, oldPassword, newPassword, newPassword2 } = body
  const openCaptchas = captchas(db)
  const captchaIndex = openCaptchas.findIndex(({ authImage, text }) => authImage === authimage && text === String(vcode).trim())
  if (captchaIndex < 0)
    refuse('验证码错误')
  if (!authenticate(db, account.account, String(oldPassword)))
    refuse('原密码错误')
  if (newPassword !== newPassword2 || newPassword === oldPassword || !isGoodPassword(newPassword))
    refuse('新密码不符合要求')
  setPassword(db, account.account, newPassword)
  openCaptchas.splice(captchaIndex, 1)
}

const releaseNotes = [
  { titleInfo: '电子联单', detail: '联单办结时可按台账批次逐一确认接收量。' },
  { titleInfo: '离线台账', detail: '无网络时填写的入库台账，联网后可一次提交。' },
  { titleInfo: '体验优化', detail: '列表加载更快，修复了若干已知问题。' },
]

export const signInRoutes: RouteGroup = (business, mobile) => {
  for (const api of [business, mobile])
    api.get('/admin/getPublicKey', () => JSON.stringify(publicKey()), 'open')

  mobile.get('/admin/getAppVersion', () => appVersion, 'open')
  mobile.post('/admin/loginApp/', signInWithPassword, 'open')
  mobile.get('/loginOut/loginOut', ({ db, token }) => void db.tokens.delete(token))
  mobile.get('/admin/getImage/:time', newCaptcha)
  mobile.post('/admin/updatePassword', updatePassword)
  mobile.get('/admin/getNotice', ({ db }) => ({ content: notices(db)[0].title }))

  business.post('/admin/getNoticeForApp', () => releaseNotes, 'open')
  business.post('/fdzwlogin/oauthlogin', signOn, 'open')
}
