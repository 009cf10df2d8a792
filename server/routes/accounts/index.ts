import type { RouteGroup } from '../../api'
import { codes } from './codes'
import { placeRoutes } from './places'
import { publications } from './publications'
import { registration } from './registration'
import { signInRoutes } from './signIn'
import { unitSearch } from './unitSearch'
import { uploads } from './uploads'

export const accountRouteGroups: RouteGroup[] = [
  signInRoutes,
  registration,
  codes,
  uploads,
  unitSearch,
  publications,
  placeRoutes,
]
