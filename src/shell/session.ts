import type { ScreenName } from './router'
import { is } from '../records/codes'
import { clearLayers, confirm } from './layers'
import { $locals } from './locals'
import { isInStack, open, startScreen } from './router'

/** The signed-in user, as the server sends it. */
export interface User {
  /** Sign-in name; a driver's phone number. */
  account: string
  /** Id of the user's enterprise. */
  createdBy: string
  credentialsType?: string
  description?: string
  enterName: string
  /** Area code of six digits; "000000" is the national level. */
  homeAddress: string
  id: string
  /** "1" an authority of a county that the province administers itself. */
  isSgx?: string
  name: string
  organizationCode?: string
  parentCode?: string
  /** "1" an authority, "0" an enterprise. */
  type: string
  /** "1" province, "2" city, "3" county, else national. */
  userLevel: string
  /** "1" an authority's account, "0" an enterprise's. */
  userType: string
}

export const currentUser = () => $locals.getObject<User>('user') ?? {} as User

/** The key for what the current user has filled in for a record. On a phone that several people use, everyone finds only their own input. */
export const draftKey = ({ id }: { id: string }) => `${currentUser().id} ${id}`

export const currentRoles = () => $locals.getObject<string[]>('rolelist') ?? []

export const hasRole = (role: string) => currentRoles().includes(role)

/** The provinces whose authorities work from the role hub (`rolepage`). */
export const hubProvinces = ['11', '14', '23', '46', '54', '66']

/** Whether the national edition has a home of its own for a user: for the national level, and for authorities outside the provinces that use the role hub. */
export function hasNationalHome({ homeAddress, userType }: User, provinces = hubProvinces) {
  const isOutside = is(userType, 1) && !provinces.some(province => homeAddress?.startsWith(province))
  return homeAddress === '000000' || isOutside
}

/** Signs the user out: removes the token, closes all layers and opens the sign-in screen. */
export async function goToSignIn(screen = startScreen()) {
  $locals.remove('token')
  clearLayers()
  await open(screen)
}

/** A value that screens share. It belongs to the current user: after a sign-in with another account it is undefined. */
export function sessionValue<T>() {
  let stored: { account?: string, value?: T } = {}
  return {
    get value() {
      return stored.account === currentUser().account ? stored.value : undefined
    },
    set value(value: T | undefined) {
      stored = { account: currentUser().account, value }
    },
  }
}

/** Returns to a screen with its default parameters; "loginwin" signs the user out after a confirmation. */
export async function backPage<Name extends string>(name: ScreenName<Name> | 'loginwin') {
  if (name !== 'loginwin')
    return open(homeOf(name), {}, { motion: 'return', replace: true })
  if (await confirm('是否退出登录'))
    await goToSignIn('login')
}

/** The keeper of a remote warehouse uses a producer's screens but has a home screen of their own. */
const homeOf = (name: string) => name === 'productwaste' && isInStack('warehouse') ? 'warehouse' : name
