import type { RouteGroup } from '../../api'
import { assessedEnterpriseRoutes } from './assessedEnterprises'
import { assessmentReturnRoutes } from './assessmentReturns'
import { assessmentRoutes } from './assessments'
import { assessorRoutes } from './assessors'
import { departmentAssessmentRoutes } from './departmentAssessments'
import { missionPushRoutes } from './missionPushes'
import { siteAssessmentRoutes } from './siteAssessments'
import { standardProblemRoutes } from './standardProblems'

export const assessmentRouteGroups: RouteGroup[] = [
  siteAssessmentRoutes,
  assessorRoutes,
  assessedEnterpriseRoutes,
  assessmentRoutes,
  assessmentReturnRoutes,
  standardProblemRoutes,
  departmentAssessmentRoutes,
  missionPushRoutes,
]
