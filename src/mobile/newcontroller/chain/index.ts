import { screens } from '../../../shell/router'

/** Here, each unit involved confirms its stages of a manifest. No other screen leads to the home, `newIndex`. */
export default screens({
  newIndex: { page: () => import('./newIndex.vue') },
  personinfo: { page: () => import('./personinfo.vue') },

  singleManage: { page: () => import('./singleManage.vue') },
  singleDetail: { page: () => import('./singleDetail.vue'), params: { fwdm: '', fwmc: '', wxtx: '', xt: '', zyjhbh: '', ycldw: '' } },

  transportDWdaiqueren: { page: () => import('./transportDWdaiqueren.vue'), params: { transObject: {} } },
  transportDWdaiquerenUpdate: { page: () => import('./transportDWdaiquerenUpdate.vue'), params: { ycl: '', zyldbh: '', qybh: '' } },
  deliveryConfirmation: { page: () => import('./deliveryConfirmation.vue'), params: { appflag: '', sjc: {}, xtinfor: {} } },

  singleList: { page: () => import('./singleList.vue'), params: { type: '', timesflag: '' } },
  singleListDetails: { page: () => import('./singleListDetails.vue'), params: { zyldbh: '', type: '', appfalg: '' } },
  transportMenuinfo: { page: () => import('./transportMenuinfo.vue'), params: { appflag: '', sjc: {} } },
  planWarmList: { page: () => import('./planWarmList.vue') },
  baidu: { page: () => import('./baidu.vue'), params: { zyldbh: '' } },
})
