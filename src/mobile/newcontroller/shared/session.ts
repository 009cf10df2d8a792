import type { Place } from '../../../device/position'
import { goToSignIn } from '../../../shell/session'
import { question } from './tell'

/** Who is signed in, under the names by which requests send it. */
export interface UserParm {
  /** The account as it was typed. */
  username: string
  /** Id of the user's unit. */
  userid: string
  userAccount: string
  /** The person. */
  fullname: string
  dwmc: string
  qybh: string
  userType: string
  userRoleList: { name: string }[]
  /** Id of the account. */
  mainid: string
  driverpkid: string
}

/** What lives as long as the page. No password is ever stored on the phone. */
export const session = {
  UserParm: {} as UserParm,
  token: '',
  password: '',
  /** Where the phone was last; only the older home of drivers asks for it. */
  gps: {} as Partial<Place>,
}

export const userParm = () => session.UserParm

/** The token for work that outlives the session: that of its user's latest one. */
export function lastingToken() {
  const { token, UserParm: { userAccount } } = session
  let latest = token
  return () => {
    if (session.UserParm.userAccount === userAccount)
      latest = session.token
    return latest
  }
}

/** Ends the session, and leads to a screen to sign in at. */
export function signOut(screen = 'login') {
  Object.assign(session, { UserParm: {}, token: '', gps: {} })
  return goToSignIn(screen)
}

export async function askToLeave() {
  if (await question('是否退出登录'))
    signOut()
}
