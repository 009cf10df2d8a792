import { screens } from '../../../shell/router'

const tabParams = { qybh: null }

export default screens({
  enterSelectarchivesNational: { page: () => import('./enterList.vue') },
  enterSelectDelNational: { page: () => import('./enterSelectDel.vue'), params: tabParams },
  enterManageTranNational: { page: () => import('./enterManageTran.vue'), params: tabParams },
  enterNationalLicense: { page: () => import('./enterLicense.vue'), params: tabParams },
  enterNationalAreport: { page: () => import('./enterAreport.vue'), params: tabParams },
})
