import type { Family } from '../../api'
import { assessedEnterpriseFamily } from './assessedEnterprises'
import { assessmentReturnFamily } from './assessmentReturns'
import { assessmentFamily } from './assessments'
import { assessorFamily } from './assessors'
import { departmentAssessmentFamily } from './departmentAssessments'
import { missionPushFamily } from './missionPushes'
import { siteAssessmentFamily } from './siteAssessments'
import { standardProblemFamily } from './standardProblems'

export const assessmentFamilies: Family[] = [
  siteAssessmentFamily,
  assessorFamily,
  assessedEnterpriseFamily,
  assessmentFamily,
  assessmentReturnFamily,
  standardProblemFamily,
  departmentAssessmentFamily,
  missionPushFamily,
]
