import type { User } from '../../shell/session'
import { is } from '../../records/codes'
import { reloadCodeTables } from '../../shell/codes'
import { $locals } from '../../shell/locals'
import { open, resumeScreens } from '../../shell/router'
import { currentRoles, currentUser, hasNationalHome } from '../../shell/session'
import { AppType, isEdition } from '../../shell/settings'

export interface SignIn {
  user: User
  roleIds: string[]
  token: string
}

/** The only account fields that are stored on the phone; a reply may contain more. */
const userFields: (keyof User)[] = [
  'account',
  'createdBy',
  'credentialsType',
  'description',
  'enterName',
  'homeAddress',
  'id',
  'isSgx',
  'name',
  'organizationCode',
  'parentCode',
  'type',
  'userLevel',
  'userType',
]

/** Replaces the previous user's stored sign-in. */
export function storeSignIn({ user, roleIds, token }: SignIn) {
  // These are codes, names and ids: stored as strings, even if a server sends numbers.
  $locals.setObject('user', Object.fromEntries(userFields.map(field => [field, user[field] == null ? user[field] : String(user[field])])))
  $locals.setObject('rolelist', roleIds)
  $locals.setObject('token', token)
  addEventListener('storage', reloadOnSignInElsewhere)
}

/** A sign-in in another tab applies to this one, too: what the previous user has open here must not be sent under the new account. */
export function reloadOnSignInElsewhere({ key }: StorageEvent) {
  if (key !== 'user')
    return
  // On a slow connection the old page could be used until the reload is done.
  document.body.textContent = ''
  location.reload()
}

export const initcode = () => reloadCodeTables(['codelist', 'areacode', 'bsSic', 'wasteTypeList'])

/** The user's home screen in the national edition. */
export function homeOf(user: User, roles: string[]) {
  const isAssessed = roles.length === 1 && roles[0] === 'gfhkhqy'
  const managesAssessments = roles[0] === 'ADMIN_ROLE' && is(user.type, 1) && user.account.startsWith('gfh')
  if (isAssessed || managesAssessments)
    return 'specificationIndex'
  return hasNationalHome(user) ? 'nationaldepartment' : 'rolepage'
}

export async function openHome() {
  if (await resumeScreens(currentUser().account))
    return
  const home = isEdition(AppType.R37) ? homeOf(currentUser(), currentRoles()) : 'rolepage'
  // Usually the code list has arrived by then. Its public key encrypts the timestamps that this home's first requests carry.
  if (home === 'specificationIndex')
    await new Promise(resolve => setTimeout(resolve, 1000))
  await open(home)
}
