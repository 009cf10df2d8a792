import type { SetName } from './sets'
import { screens } from '../../shell/router'

const homePage = () => import('./BatteryHome.vue')
const list = () => import('./batteryManageNew/gatherInboundList.vue')
const editor = () => import('./batteryManageNew/createBatch.vue')
const view = () => import('./batteryManageNew/gatherInboundView.vue')
const sends = () => import('./batteryManageNew/gatherInboundSurplus.vue')
const stock = () => import('./batteryManageNew/gatherInboundSurplusAdd.vue')
const older = () => import('./batteryManage/gatherInboundViewDetail.vue')
const accepting = () => import('./batteryManageNew/batteryAddAccount.vue')

const batch = (set: SetName) => ({ set, index: null, item: {}, pkId: null, type: null, remark: '', batteriesNumber: null })
const viewed = (set: SetName) => ({ set, pkId: null, remark: '', batteriesNumber: null, inboundNum: null })
const begun = (set: SetName, begin: 'form' | 'line') => ({ set, id: null, type: null, begin })

/** Used batteries on their way from an outlet through a transfer point to the operator. */
export default screens({
  toBatteryUnit: { page: homePage, params: { home: 'toBatteryUnit' } },
  toBatteryUnitToqa: { page: homePage, params: { home: 'toBatteryUnitToqa' } },
  jUnit: { page: homePage, params: { home: 'jUnit' } },
  batteryTransfer: { page: homePage, params: { home: 'batteryTransfer', from: '' } },

  toAccountList: { page: list, params: { set: 'New' } },
  toEditBattery: { page: editor, params: batch('New') },
  toViewBattery: { page: view, params: viewed('New') },
  toAddAccountBatch: { page: editor, params: begun('New', 'form') },
  toAddBattery: { page: editor, params: begun('New', 'line') },
  toViewDetailBattery: { page: older, params: { gatherinbound: {} } },
  toBatterySurplus: { page: sends, params: { set: 'New' } },
  gatherInboundSurplusAdd: { page: stock, params: { set: 'New' } },

  toAccountListToqa: { page: list, params: { set: 'Toqa' } },
  toEditBatteryToqa: { page: editor, params: { ...batch('Toqa'), batteryQrCode: null, query: null } },
  toViewBatteryToqa: { page: view, params: viewed('Toqa') },
  toAddAccountBatchToqa: { page: editor, params: begun('Toqa', 'form') },
  toAddBatteryToqa: { page: editor, params: begun('Toqa', 'line') },
  toViewDetailBatteryToqa: { page: older, params: { gatherinbound: {} } },
  toBatterySurplusToqa: { page: sends, params: { set: 'Toqa' } },
  gatherInboundSurplusAddToqa: { page: stock, params: { set: 'Toqa' } },

  batteryAccept: { page: () => import('./batteryManageNew/batteryAcceptAccount.vue') },
  batteryAcceptDetail: { page: () => import('./batteryManageNew/batteryAcceptDetail.vue'), params: { id: null, data: {}, used: true } },
  batteryAccountAdd: { page: accepting, params: { id: null, data: {}, used: false } },
  batteryAccountAddNew: { page: accepting, params: { data: null, used: false } },
  betteryAccountInfo: { page: () => import('./batteryToqa/betteryAccountInfo.vue'), params: { query: {}, code: '' } },
  toBatteryQrCode: { page: () => import('./batteryManageNew/batteryQrcode.vue'), params: { pkId: null } },
  batteryAccount: { page: () => import('./batteryManageNew/batteryAccount.vue') },
  toViewBatteryAccount: { page: () => import('./batteryManageNew/batteryAccountView.vue'), params: { pkId: null, dataType: null, used: true, mainRow: {}, row: null } },
  batteryReturn: { page: () => import('./batteryManageNew/batteryReturn.vue'), params: { data: {} } },
})
