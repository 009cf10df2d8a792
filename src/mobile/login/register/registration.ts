import type { EnterInfo } from '../../../records/registeredEnterprise'
import type { PublicKey } from '../../../shell/rsa'
import { firstFailure } from '../../../records/checks'
import { encrypt } from '../../../shell/rsa'

interface Login {
  /** The enterprise's mobile number, to which the code is sent. */
  userName: string
  code: string
  password: string
  checkPwd: string
}

export const passwordHint = '登录密码最少8位，并且必须包含数字、字母、特殊字符(!@#$._)'

/** 8 to 18 characters, with a letter, a digit and a special character. */
export const isGoodPassword = (text: string) => /^.{8,18}$/.test(text) && [/[a-z]/i, /\d/, /[!@#$._]/].every(kind => kind.test(text))

/** Why the registration can't be submitted: the first check that fails. */
export function problemOf({ password, checkPwd, code }: Login) {
  return firstFailure([
    [!password, '密码不能为空!'],
    [!checkPwd, '确认密码不能为空!'],
    [password !== checkPwd, '两次输入密码不一致!'],
    [!code, '验证码不能为空!'],
    [!isGoodPassword(password), `${passwordHint}！`],
  ])
}

/** The request that creates an enterprise with its account. Phone number and passwords are encrypted, `userName` is not. */
export function registrationOf(enterInfo: EnterInfo, login: Login, key: PublicKey) {
  const [account, phone, password, checkPwd] = [login.userName, enterInfo.phone, login.password, login.checkPwd]
    .map(text => encrypt(text ?? '', key))
  return {
    ...enterInfo,
    userName: login.userName,
    code: login.code,
    phone,
    password,
    checkPwd,
    upOrgUser: {
      account,
      name: enterInfo.unitName,
      password,
      createdBy: enterInfo.qyid,
      homeAddress: enterInfo.areaCode,
      mobileTelephone: phone,
    },
  }
}
