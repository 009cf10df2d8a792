import type { Call, RouteGroup } from '../../api'
import type { Account } from '../../people'
import { authenticate } from '../../people'
import { signIn } from '../accounts/signIn'
import { driverOfAccount } from '../transport/transport'

const roleNames: Record<string, string> = {
  wxfwcsy: '危废产废企业角色',
  jydw: '经营单位',
  ysdw: '运输单位',
  sj: '司机角色',
  dcjzzyd: '收集贮存点角色',
}

const authorityNames = ['国家级管理单位角色', '省级管理单位角色', '市级管理单位角色', '区县级管理单位角色']

function rolesOf({ authority, userLevel, roles }: Account) {
  return authority
    ? [authorityNames[Number(userLevel)]]
    : roles.flatMap(role => roleNames[role] ?? [])
}

function login({ db, body }: Call) {
  const account = authenticate(db, body.name, String(body.pass))
  if (!account)
    return { success: false }
  const { user, userType, token } = signIn(db, account.account)
  return {
    success: true,
    data: {
      userid: user.createdBy,
      userAccount: user.account,
      fullname: user.name,
      dwmc: user.enterName,
      qybh: user.createdBy,
      userType,
      userRoleList: rolesOf(account).map(name => ({ name })),
      mainid: user.id,
      driverpkid: driverOfAccount(db, user.id)?.pkId ?? '',
      token,
    },
  }
}

export const legacySignIn: RouteGroup = (_business, _mobile, legacy) => {
  legacy.post('/login/login', login, 'open')
}
