import { screens } from '../../../shell/router'

const list = () => import('./ReportList.vue')
const producer = () => import('./ProducerReport.vue')

const operatorReport = { Newbasereport: null }

export default screens({
  tBasYearNationalReport: { page: () => import('./tBasYearReport.vue') },
  tBasYearHgenNationalReport: { page: list, params: { kind: 'tBasYearHgenNationalReport' } },
  tBasYearMedicalNationalReport: { page: list, params: { kind: 'tBasYearMedicalNationalReport' } },
  tBasYearCerNationalReport: { page: list, params: { kind: 'tBasYearCerNationalReport' } },
  industryNationalReport: { page: list, params: { kind: 'industryNationalReport' } },

  tBasYearHgenBaseNationalReport: { page: producer, params: { pkId: null, kind: 'hazardous' } },
  tBasYearMedicalNationalBaseReport: { page: producer, params: { pkId: null, kind: 'medical' } },

  tBasYearCerBase21NationalReport: { page: () => import('./tBasYearCerBase21Report.vue'), params: operatorReport },
  tBasYearCerBase22NationalReport: { page: () => import('./tBasYearCerBase22Report.vue'), params: operatorReport },
  tBasYearCerBase23NationalReport: { page: () => import('./tBasYearCerBase23Report.vue'), params: operatorReport },
  tBasYearCerBaseTwoNationalReport: { page: () => import('./tBasYearCerBaseTwoReport.vue'), params: { Areport: null, cerbase: null } },

  industryBaseNationalReport: { page: () => import('./industryBaseReport.vue'), params: { pkId: null } },
  industryBaseNationalReportTwo: { page: () => import('./industryBaseReportTwo.vue'), params: { indust: null, pkId: null } },
})
