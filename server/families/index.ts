import type { Family } from '../api'
import { analysis } from './analysis'
import { archives } from './archives'
import { assessedEnterpriseFamily } from './assessedEnterprises'
import { assessmentReturnFamily } from './assessmentReturns'
import { assessmentFamily } from './assessments'
import { assessorFamily } from './assessors'
import { batteryOutlets } from './batteryOutlets'
import { batteryTransfer } from './batteryTransfer'
import { campaignFamily } from './campaign'
import { campaignSummary } from './campaignSummary'
import { carriers } from './carriers'
import { codes } from './codes'
import { crewFamily } from './crews'
import { declarationLines } from './declarationLines'
import { declarationFamily } from './declarations'
import { departmentAssessmentFamily } from './departmentAssessments'
import { energy } from './energy'
import { enterpriseLedgers } from './enterpriseLedgers'
import { facilities } from './facilities'
import { gatherInbound } from './gatherInbound'
import { industryReportFamily } from './industryReports'
import { inspectionFamily } from './inspections'
import { intakeReportFamily } from './intakeReports'
import { investigationFamily } from './investigations'
import { labels } from './labels'
import { ledgerFamily } from './ledger'
import { ledgerPicks } from './ledgerPicks'
import { managementPlanFamily } from './managementPlans'
import { manifestDetail } from './manifestDetail'
import { manifestLists } from './manifestLists'
import { medicalFamily } from './medicalLedger'
import { missionPushFamily } from './missionPushes'
import { nationalLabels } from './nationalLabels'
import { nationalRegister } from './nationalRegister'
import { olderFamilies } from './older'
import { operatorMonthFamily } from './operatorMonths'
import { operatorReportFamily } from './operatorReports'
import { operatorTables } from './operatorTables'
import { ownClearingFamily } from './ownClearings'
import { permitAuditFamily } from './permitAudits'
import { permitFamily } from './permits'
import { placeFamily } from './places'
import { planLists } from './planLists'
import { planVersions } from './planVersions'
import { problemFamily } from './problems'
import { publications } from './publications'
import { recheckFamily } from './rechecks'
import { registration } from './registration'
import { regulatorHome } from './regulatorHome'
import { reportedWasteFamily } from './reportedWastes'
import { reporting } from './reporting'
import { requestFiling } from './requestFiling'
import { reviewFamily } from './reviews'
import { road } from './road'
import { roleHub } from './roleHub'
import { signInFamily } from './signIn'
import { siteAssessmentFamily } from './siteAssessments'
import { standardProblemFamily } from './standardProblems'
import { substitutes } from './substitutes'
import { trackFamily } from './tracks'
import { transport } from './transport'
import { transportReviewFamily } from './transportReview'
import { unitSearch } from './unitSearch'
import { uploads } from './uploads'
import { vehiclePositions } from './vehiclePositions'
import { warehouseFamily } from './warehouses'
import { warningFamily } from './warnings'
import { wasteFamily } from './wastes'

/** Every family of records that the stand-in keeps; a new one is added here. */
export const families: Family[] = [
  signInFamily,
  registration,
  codes,
  roleHub,
  transport,
  crewFamily,
  transportReviewFamily,
  vehiclePositions,
  permitFamily,
  permitAuditFamily,
  managementPlanFamily,
  planVersions,
  intakeReportFamily,
  operatorMonthFamily,
  operatorTables,
  declarationLines,
  wasteFamily,
  facilities,
  ledgerFamily,
  enterpriseLedgers,
  archives,
  analysis,
  inspectionFamily,
  siteAssessmentFamily,
  energy,
  batteryOutlets,
  batteryTransfer,
  gatherInbound,
  ownClearingFamily,
  ledgerPicks,
  medicalFamily,
  labels,
  nationalLabels,
  nationalRegister,
  uploads,
  planLists,
  requestFiling,
  reviewFamily,
  substitutes,
  unitSearch,
  carriers,
  warehouseFamily,
  road,
  reporting,
  manifestLists,
  regulatorHome,
  warningFamily,
  manifestDetail,
  trackFamily,
  publications,
  declarationFamily,
  industryReportFamily,
  operatorReportFamily,
  placeFamily,
  assessorFamily,
  assessedEnterpriseFamily,
  assessmentFamily,
  assessmentReturnFamily,
  standardProblemFamily,
  departmentAssessmentFamily,
  missionPushFamily,
  campaignFamily,
  reportedWasteFamily,
  investigationFamily,
  recheckFamily,
  problemFamily,
  campaignSummary,
  ...olderFamilies,
]
