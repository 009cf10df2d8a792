import { screens } from '../../../shell/router'

export default screens({
  entInbound: { page: () => import('./entInbound.vue') },
  outboundDisposalMyself: { page: () => import('./outboundDisposalMyself.vue') },
  qrWasteDetailInformationPage: { page: () => import('./qrWasteDetailInformationPage.vue'), params: { wasteQrCode: '' } },
  productionReadyInboundListPage: { page: () => import('./productionReadyInboundListPage.vue') },
  storageInboundDetailPage: { page: () => import('./storageInboundDetailPage.vue') },
})
