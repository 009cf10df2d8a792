import { screens } from '../../../shell/router'

const list = () => import('./ReportList.vue')
const declaration = () => import('./DeclarationDetail.vue')
const declarationHistory = () => import('./DeclarationHistory.vue')

const operatorReport = { Newbasereport: null }

export default screens({
  tBasYearReport: { page: () => import('./tBasYearReport.vue') },
  tBasYearHgenReport: { page: list, params: { kind: 'tBasYearHgenReport' } },
  tBasYearMedicalReport: { page: list, params: { kind: 'tBasYearMedicalReport' } },
  tBasYearCerReport: { page: list, params: { kind: 'tBasYearCerReport' } },
  industryReport: { page: list, params: { kind: 'industryReport' } },

  tBasYearHgenBaseReport: { page: declaration, params: { pkId: null, kind: 'hazardous' } },
  tBasYearHgenApply: { page: declarationHistory, params: { hgenList: null, basAreportAudio: null, pkId: null, kind: 'hazardous' } },
  wasteReportCheck: { page: () => import('./wasteYearReportCheck.vue'), params: { data: null } },
  tBasYearMedicalBaseReport: { page: declaration, params: { pkId: null, kind: 'medical' } },
  tBasYearMedicalApply: { page: declarationHistory, params: { medicalList: null, basMedicalAudio: null, pkId: null, kind: 'medical' } },

  industryBaseReport: { page: () => import('./industryBaseReport.vue'), params: { pkId: null } },
  industryApply: { page: () => import('./industryApply.vue'), params: { industryList: null, applyList: null, pkId: null } },

  tBasYearCerBase21Report: { page: () => import('./tBasYearCerBase21Report.vue'), params: operatorReport },
  tBasYearCerBase22Report: { page: () => import('./tBasYearCerBase22Report.vue'), params: operatorReport },
  tBasYearCerBase23Report: { page: () => import('./tBasYearCerBase23Report.vue'), params: operatorReport },
  tBasYearCerBaseApply: { page: () => import('./tBasYearCerBaseApply.vue'), params: operatorReport },
  tBasYearCerBaseTwoReport: { page: () => import('./tBasYearCerBaseTwoReport.vue'), params: { Areport: null } },
  tBasYearCerBaseThreeReport: { page: () => import('./tBasYearCerBaseThreeReport.vue'), params: { Breport: null } },
  checkBLBussReport: { page: () => import('./checkBussReport.vue'), params: { query: null, screen: 'checkBLBussReport', list: 'tBasYearCerReport' } },
})
