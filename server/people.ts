import type { Place } from './geography'
import type { World } from './world'
import { randomBytes, scryptSync } from 'node:crypto'
import { refuse } from './api'
import { firstAccounts, firstEnterprises } from './peopleSeed'
import { newId, table } from './world'

/** An enterprise or an authority. The other families refer to it by its id. */
export interface Enterprise {
  id: string
  name: string
  /** Area code of its county. */
  area: string
  address: string
  contact: string
  phone: string
  /** Class of industry with five characters; authorities have none. */
  industry?: string
  /** "0" large to "2" small. */
  scale?: string
  /** "0" key supervision, "1" simplified, "2" registered. */
  category?: string
  /** Where it stands, if not in the middle of its county. */
  place?: Place
}

export interface Account {
  /** Sign-in name; a driver signs in with his phone number. */
  account: string
  id: string
  name: string
  /** Id of the enterprise or authority. */
  enterprise: string
  roles: string[]
  description?: string
  /** "1" province, "2" city, "3" county. */
  userLevel?: string
  authority?: boolean
  /** Of a county that the province administers itself. */
  isSgx?: boolean
}

type KeptAccount = Account & { password: Password }

interface Password {
  salt: string
  hash: string
}

/** Everybody's password at first; the server keeps only its hash. */
export const demoPassword = 'Huanbao@2026'

export const enterprises = table(() => firstEnterprises)

export const accounts = table((): KeptAccount[] => {
  const password = hashed(demoPassword)
  return firstAccounts.map(account => ({ ...account, password }))
})

export const enterpriseOf = (world: World, id: string) => enterprises(world).find(enterprise => enterprise.id === id)

export const accountNamed = (world: World, name: unknown) => accounts(world).find(({ account }) => account === name)

export function addEnterprise(world: World, enterprise: Omit<Enterprise, 'id'>): Enterprise {
  const added = { ...enterprise, id: `E${newId()}` }
  enterprises(world).push(added)
  return added
}

/** Whoever it is can sign in at once. */
export function addAccount(world: World, { password = demoPassword, ...account }: Omit<Account, 'id'> & { password?: string }): Account {
  if (accountNamed(world, account.account))
    refuse('该账号已存在')
  const added = { ...account, id: `U${newId()}`, password: hashed(password) }
  accounts(world).push(added)
  return added
}

export function setPassword(world: World, name: string, password: string) {
  accountNamed(world, name)!.password = hashed(password)
}

/** Whoever is signed in under the old name signs in anew. */
export function renameAccount(world: World, id: unknown, name: string) {
  const known = accounts(world).find(account => account.id === id)
  if (!known || known.account === name)
    return
  if (accountNamed(world, name))
    refuse('该账号已存在')
  known.account = name
}

export function removeAccount(world: World, id: unknown) {
  const index = accounts(world).findIndex(account => account.id === id)
  if (index >= 0)
    accounts(world).splice(index, 1)
}

/** The account that signs in with this name and password. */
export function accountWith(world: World, name: unknown, typed: string) {
  const known = accountNamed(world, name)
  return known && hashed(typed, known.password.salt).hash === known.password.hash ? known : undefined
}

/** Cheap on purpose: nothing here is worth a thief's time. */
function hashed(password: string, salt = randomBytes(16).toString('hex')): Password {
  return { salt, hash: scryptSync(password, salt, 32, { N: 1024 }).toString('hex') }
}
