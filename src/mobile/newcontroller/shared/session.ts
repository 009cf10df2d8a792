import type { Coordinates } from '../../../device/position'
import { goToSignIn } from '../../../shell/session'
import { askConfirmation } from './dialogs'

/** The signed-in user, with the field names that requests use. */
export interface UserParm {
  /** The account as it was typed. */
  username: string
  /** Id of the user's unit. */
  userid: string
  userAccount: string
  fullname: string
  dwmc: string
  qybh: string
  userType: string
  userRoleList: { name: string }[]
  /** Id of the account. */
  mainid: string
  driverpkid: string
}

/** Kept in memory until the page is reloaded. The password is never stored on the phone. */
export const session = {
  UserParm: {} as UserParm,
  token: '',
  password: '',
  /** The phone's last known position; only the screen `driverRole` sets it. */
  gps: {} as Partial<Coordinates>,
}

export const userParm = () => session.UserParm

/** Returns a function that gives the user's latest token, for work that outlives the session. */
export function tokenReader() {
  const { token, UserParm: { userAccount } } = session
  let latest = token
  return () => {
    if (session.UserParm.userAccount === userAccount)
      latest = session.token
    return latest
  }
}

/** Ends the session and opens a sign-in screen. */
export function signOut(screen = 'login') {
  Object.assign(session, { UserParm: {}, token: '', gps: {} })
  return goToSignIn(screen)
}

export async function confirmSignOut() {
  if (await askConfirmation('是否退出登录'))
    signOut()
}
