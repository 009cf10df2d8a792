import type { Family } from '../../api'
import { codes } from './codes'
import { placeFamily } from './places'
import { publications } from './publications'
import { registration } from './registration'
import { signInFamily } from './signIn'
import { unitSearch } from './unitSearch'
import { uploads } from './uploads'

export const accountFamilies: Family[] = [
  signInFamily,
  registration,
  codes,
  uploads,
  unitSearch,
  publications,
  placeFamily,
]
