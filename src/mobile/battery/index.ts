import type { VariantName } from './variants'
import { screens } from '../../shell/router'

const homePage = () => import('./BatteryHome.vue')
const list = () => import('./batteryManageNew/gatherInboundList.vue')
const editor = () => import('./batteryManageNew/createBatch.vue')
const view = () => import('./batteryManageNew/gatherInboundView.vue')
const shipments = () => import('./batteryManageNew/gatherInboundSurplus.vue')
const stock = () => import('./batteryManageNew/gatherInboundSurplusAdd.vue')
const batteryDetail = () => import('./batteryManage/gatherInboundViewDetail.vue')
const acceptanceForm = () => import('./batteryManageNew/batteryAddAccount.vue')

const batchParams = (variant: VariantName) => ({ variant, index: null, item: {}, pkId: null, type: null, remark: '', batteriesNumber: null })
const viewParams = (variant: VariantName) => ({ variant, pkId: null, remark: '', batteriesNumber: null, inboundNum: null })
const newBatchParams = (variant: VariantName, startIn: 'form' | 'line') => ({ variant, id: null, type: null, startIn })

/** Used batteries on their way from an outlet through a transfer point to the operator. An outlet has two sets of screens: "Toqa" in the national edition, "New" in the regional ones. */
export default screens({
  toBatteryUnit: { page: homePage, params: { home: 'toBatteryUnit' } },
  toBatteryUnitToqa: { page: homePage, params: { home: 'toBatteryUnitToqa' } },
  jUnit: { page: homePage, params: { home: 'jUnit' } },
  batteryTransfer: { page: homePage, params: { home: 'batteryTransfer', from: '' } },

  toAccountList: { page: list, params: { variant: 'New' } },
  toEditBattery: { page: editor, params: batchParams('New') },
  toViewBattery: { page: view, params: viewParams('New') },
  toAddAccountBatch: { page: editor, params: newBatchParams('New', 'form') },
  toAddBattery: { page: editor, params: newBatchParams('New', 'line') },
  toViewDetailBattery: { page: batteryDetail, params: { gatherinbound: {} } },
  toBatterySurplus: { page: shipments, params: { variant: 'New' } },
  gatherInboundSurplusAdd: { page: stock, params: { variant: 'New' } },

  toAccountListToqa: { page: list, params: { variant: 'Toqa' } },
  toEditBatteryToqa: { page: editor, params: { ...batchParams('Toqa'), batteryQrCode: null, query: null } },
  toViewBatteryToqa: { page: view, params: viewParams('Toqa') },
  toAddAccountBatchToqa: { page: editor, params: newBatchParams('Toqa', 'form') },
  toAddBatteryToqa: { page: editor, params: newBatchParams('Toqa', 'line') },
  toViewDetailBatteryToqa: { page: batteryDetail, params: { gatherinbound: {} } },
  toBatterySurplusToqa: { page: shipments, params: { variant: 'Toqa' } },
  gatherInboundSurplusAddToqa: { page: stock, params: { variant: 'Toqa' } },

  batteryAccept: { page: () => import('./batteryManageNew/batteryAcceptAccount.vue') },
  batteryAcceptDetail: { page: () => import('./batteryManageNew/batteryAcceptDetail.vue'), params: { id: null, data: {}, used: true } },
  batteryAccountAdd: { page: acceptanceForm, params: { id: null, data: {}, used: false } },
  batteryAccountAddNew: { page: acceptanceForm, params: { data: null, used: false } },
  betteryAccountInfo: { page: () => import('./batteryToqa/betteryAccountInfo.vue'), params: { query: {}, code: '' } },
  toBatteryQrCode: { page: () => import('./batteryManageNew/batteryQrcode.vue'), params: { pkId: null } },
  batteryAccount: { page: () => import('./batteryManageNew/batteryAccount.vue') },
  toViewBatteryAccount: { page: () => import('./batteryManageNew/batteryAccountView.vue'), params: { pkId: null, dataType: null, used: true, mainRow: {}, row: null } },
  batteryReturn: { page: () => import('./batteryManageNew/batteryReturn.vue'), params: { data: {} } },
})
