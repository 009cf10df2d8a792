import type { Family } from '../../api'
import { managementPlanFamily } from './managementPlans'
import { permitAuditFamily } from './permitAudits'
import { permitFamily } from './permits'
import { planLists } from './planLists'
import { planVersions } from './planVersions'
import { requestFiling } from './requestFiling'
import { reviewFamily } from './reviews'

export const planFamilies: Family[] = [
  permitFamily,
  permitAuditFamily,
  managementPlanFamily,
  planVersions,
  planLists,
  requestFiling,
  reviewFamily,
]
