import { screens } from '../../shell/router'

export default screens({
  transport: { page: () => import('./transport.vue') },
  transPeople: { page: () => import('./transPeople.vue') },
  transAddPeople: { page: () => import('./transAddPeople.vue'), params: { type: 'add', data: null } },
  transDriver: { page: () => import('./transDriver.vue') },
  transAddDriver: { page: () => import('./transAddDriver.vue'), params: { type: 'add', data: null } },
  transportdispatch: { page: () => import('./transportdispatch.vue'), params: { tranmanifest: null } },
})
