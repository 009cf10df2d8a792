import type { Database } from './db'
import type { LngLat } from './geography'
import { randomBytes, scryptSync } from 'node:crypto'
import { refuse } from './api'
import { newId, table } from './db'
import { seedAccounts, seedEnterprises } from './peopleSeed'

/** An enterprise or an authority. Other records refer to it by its id. */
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
  /** Its position, if not the centre of its county. */
  place?: LngLat
}

export interface Account {
  /** Sign-in name; for drivers, their phone number. */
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
  /** Belongs to a county that the province administers itself. */
  isSgx?: boolean
}

type StoredAccount = Account & { password: Password }

interface Password {
  salt: string
  hash: string
}

/** The initial password of all demo accounts; only its hash is stored. */
export const demoPassword = 'Huanbao@2026'

export const enterprises = table(() => seedEnterprises)

export const accounts = table((): StoredAccount[] => {
  const password = hashed(demoPassword)
  return seedAccounts.map(account => ({ ...account, password }))
})

export const enterpriseOf = (db: Database, id: string) => enterprises(db).find(enterprise => enterprise.id === id)

export const accountNamed = (db: Database, name: unknown) => accounts(db).find(({ account }) => account === name)

export function addEnterprise(db: Database, enterprise: Omit<Enterprise, 'id'>): Enterprise {
  const added = { ...enterprise, id: `E${newId()}` }
  enterprises(db).push(added)
  return added
}

/** The new account can sign in at once. */
export function addAccount(db: Database, { password = demoPassword, ...account }: Omit<Account, 'id'> & { password?: string }): Account {
  if (accountNamed(db, account.account))
    refuse('该账号已存在')
  const added = { ...account, id: `U${newId()}`, password: hashed(password) }
  accounts(db).push(added)
  return added
}

export function setPassword(db: Database, name: string, password: string) {
  accountNamed(db, name)!.password = hashed(password)
}

/** Sessions under the old name end, because tokens refer to the account by name. */
export function renameAccount(db: Database, id: unknown, name: string) {
  const account = accounts(db).find(account => account.id === id)
  if (!account || account.account === name)
    return
  if (accountNamed(db, name))
    refuse('该账号已存在')
  account.account = name
}

export function removeAccount(db: Database, id: unknown) {
  const index = accounts(db).findIndex(account => account.id === id)
  if (index >= 0)
    accounts(db).splice(index, 1)
}

/** The account that signs in with this name and password. */
export function authenticate(db: Database, name: unknown, password: string) {
  const account = accountNamed(db, name)
  return account && hashed(password, account.password.salt).hash === account.password.hash ? account : undefined
}

/** Deliberately cheap to compute: these are only demo accounts. */
function hashed(password: string, salt = randomBytes(16).toString('hex')): Password {
  return { salt, hash: scryptSync(password, salt, 32, { N: 1024 }).toString('hex') }
}
