import type { User } from '../../shell/session'
import { is } from '../../records/codes'
import { renewTables } from '../../shell/codes'
import { $locals } from '../../shell/locals'
import { open, resume } from '../../shell/router'
import { currentRoles, currentUser, worksNationally } from '../../shell/session'
import { AppType, isEdition } from '../../shell/settings'

export interface SignIn {
  user: User
  roleIds: string[]
  token: string
}

/** A reply may say more of an account than the phone should keep. */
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

/** The new user's records take the place of the last one's. */
export function storeSignIn({ user, roleIds, token }: SignIn) {
  // All of them are codes, names and ids: texts, in whatever form a server writes them.
  $locals.setObject('user', Object.fromEntries(userFields.map(field => [field, user[field] == null ? user[field] : String(user[field])])))
  $locals.setObject('rolelist', roleIds)
  $locals.setObject('token', token)
  addEventListener('storage', endForAnother)
}

/** Who signs in in another tab is signed in here, too: what the last user has open must not go out under that name. */
export function endForAnother({ key }: StorageEvent) {
  if (key !== 'user')
    return
  // On a weak line the page could still be used until the new one comes.
  document.body.textContent = ''
  location.reload()
}

export const initcode = () => renewTables(['codelist', 'areacode', 'bsSic', 'wasteTypeList'])

/** Where the national edition leads a user whose home is not the role hub. */
export function homeOf(user: User, roles: string[]) {
  const isAssessed = roles.length === 1 && roles[0] === 'gfhkhqy'
  const managesAssessments = roles[0] === 'ADMIN_ROLE' && is(user.type, 1) && user.account.startsWith('gfh')
  if (isAssessed || managesAssessments)
    return 'specificationIndex'
  return worksNationally(user) ? 'nationaldepartment' : 'rolepage'
}

export async function openHome() {
  if (await resume(currentUser().account))
    return
  const home = isEdition(AppType.R37) ? homeOf(currentUser(), currentRoles()) : 'rolepage'
  if (home === 'specificationIndex')
    await new Promise(resolve => setTimeout(resolve, 1000))
  await open(home)
}
