import { screens } from '../../../shell/router'

const tab = { qybh: null }

export default screens({
  enterSelectarchivesNational: { page: () => import('./enterList.vue') },
  enterSelectDelNational: { page: () => import('./enterSelectDel.vue'), params: tab },
  enterManageTranNational: { page: () => import('./enterManageTran.vue'), params: tab },
  enterNationalLicense: { page: () => import('./enterLicense.vue'), params: tab },
  enterNationalAreport: { page: () => import('./enterAreport.vue'), params: tab },
})
