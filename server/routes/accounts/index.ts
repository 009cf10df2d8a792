import type { RouteGroup } from '../../api'
import { codeRoutes } from './codes'
import { placeRoutes } from './places'
import { publicationRoutes } from './publications'
import { registrationRoutes } from './registration'
import { signInRoutes } from './signIn'
import { unitSearchRoutes } from './unitSearch'
import { uploadRoutes } from './uploads'

export const accountRouteGroups: RouteGroup[] = [
  signInRoutes,
  registrationRoutes,
  codeRoutes,
  uploadRoutes,
  unitSearchRoutes,
  publicationRoutes,
  placeRoutes,
]
