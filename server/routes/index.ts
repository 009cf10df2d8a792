import type { RouteGroup } from '../api'
import { accountRouteGroups } from './accounts'
import { assessmentRouteGroups } from './assessments'
import { batteryRouteGroups } from './batteries'
import { campaignRouteGroups } from './campaign'
import { ledgerRouteGroups } from './ledgers'
import { legacyRouteGroups } from './legacy'
import { manifestRouteGroups } from './manifests'
import { nationalRouteGroups } from './national'
import { planRouteGroups } from './plans'
import { reportRouteGroups } from './reports'
import { supervisionRouteGroups } from './supervision'
import { transportRouteGroups } from './transport'

/** All request handlers of the stand-in server. A new group goes into the list of its folder. */
export const routeGroups: RouteGroup[] = [
  ...accountRouteGroups,
  ...transportRouteGroups,
  ...planRouteGroups,
  ...reportRouteGroups,
  ...ledgerRouteGroups,
  ...supervisionRouteGroups,
  ...assessmentRouteGroups,
  ...batteryRouteGroups,
  ...nationalRouteGroups,
  ...manifestRouteGroups,
  ...campaignRouteGroups,
  ...legacyRouteGroups,
]
