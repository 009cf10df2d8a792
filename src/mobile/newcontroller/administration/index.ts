import { screens } from '../../../shell/router'

const EnterprisePage = () => import('./EnterprisePage.vue')
const ApprovalList = () => import('./ApprovalList.vue')
const ApprovalDetail = () => import('./ApprovalDetail.vue')

export default screens({
  administration: { page: () => import('./administration.vue') },
  qrcodeInformation: { page: () => import('./qrcodeInformation.vue'), params: { qrinfo: null } },

  enterpriseInformation: { page: () => import('./enterpriseInformation.vue') },
  CFenterpriseInformation: { page: EnterprisePage, params: { of: 'producer', id: '' } },
  YSenterpriseInformation: { page: EnterprisePage, params: { of: 'carrier', id: '' } },
  CZenterpriseInformation: { page: EnterprisePage, params: { of: 'operator', id: '' } },
  transferRecord: { page: () => import('./transferRecord.vue') },
  baEnterpriseInformation: { page: EnterprisePage, params: { of: 'filing', id: '' } },
  dataChart: { page: () => import('./dataChart.vue') },

  approvalSecondMenu: { page: () => import('./approvalSecondMenu.vue') },
  adminApprovalRecordList: { page: ApprovalList, params: { of: 'filing' } },
  approvalRecordDetailPage: { page: ApprovalDetail, params: { of: 'filing', enterid: '' } },
  adminModifyApprovalRecordList: { page: ApprovalList, params: { of: 'change' } },
  modifyApprovalRecordDetailPage: { page: ApprovalDetail, params: { of: 'change', enterid: '' } },
  adminRegisterCodePage: { page: () => import('./adminRegisterCodePage.vue') },
})
