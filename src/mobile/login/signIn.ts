import type { PublicKey } from '../../shell/rsa'
import type { User } from '../../shell/session'
import { $apphttp, $webhttp, serverKey } from '../../shell/http'
import { $locals } from '../../shell/locals'
import { open } from '../../shell/router'
import { AppType, isEdition } from '../../shell/settings'

export interface SignIn {
  user: User
  roleIds: string[]
  token: string
}

/** The key that encrypts the password, fetched anew for each visit. */
export async function fetchPublicKey(): Promise<PublicKey> {
  return JSON.parse(await $apphttp.get<string>('/admin/getPublicKey'))
}

/** The new user's records take the place of the last one's. */
export function storeSignIn({ user, roleIds, token }: SignIn) {
  $locals.setObject('user', user)
  for (const key of ['rolelist', 'codelist', 'areacode', 'bsSic'])
    $locals.remove(key)
  $locals.setObject('rolelist', roleIds)
  $locals.setObject('token', token)
}

/** A table is stored when it has come; one that is missing counts as empty. */
export async function keepTable(key: string, table: Promise<unknown>) {
  $locals.setObject(key, await table)
}

/** Loads the code tables, and with them the key for the time header of later requests. */
export async function initcode() {
  await keepTable('codelist', $webhttp.get('/codeList/codeList'))
  const { m = '', e = '' } = $locals.getObject('codelist')?.specialCode ?? {}
  Object.assign(serverKey, { modulus: m, exponent: e })
  keepTable('areacode', $webhttp.get('/codeList/areaCode'))
  keepTable('bsSic', $webhttp.get('/codeList/bsSic'))
  keepTable('wasteTypeList', $webhttp.post('/tBsHwcatalog/queryWasteType', ''))
}

const hubProvinces = ['11', '14', '23', '46', '54', '66']

/** Where the national edition leads a user whose home is not the role hub. */
export function homeOf({ type, account, homeAddress, userType }: User, roles: string[]) {
  const isAssessed = roles.length === 1 && roles[0] === 'gfhkhqy'
  const managesAssessments = roles[0] === 'ADMIN_ROLE' && type === '1' && account.startsWith('gfh')
  if (isAssessed || managesAssessments)
    return 'specificationIndex'
  const isElsewhere = userType === '1' && !hubProvinces.includes(homeAddress.slice(0, 2))
  return homeAddress === '000000' || isElsewhere ? 'nationaldepartment' : 'rolepage'
}

export async function openHome({ user, roleIds }: SignIn) {
  const home = isEdition(AppType.R37) ? homeOf(user, roleIds ?? []) : 'rolepage'
  if (home === 'specificationIndex')
    await new Promise(resolve => setTimeout(resolve, 1000))
  if (!await open(home))
    await open('rolepage')
}
