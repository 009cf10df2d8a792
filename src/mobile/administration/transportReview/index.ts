import { screens } from '../../../shell/router'

const list = () => import('./EntryList.vue')
const form = () => import('./EntryForm.vue')

/** The province's review of what transport units register. */
export default screens({
  transportReview: { page: () => import('./transportReview.vue') },
  transportEnterInfo: { page: () => import('./transportEnterInfo.vue'), params: { enterInfo: null } },

  transportDriverList: { page: list, params: { kind: 'driver', enterInfo: null } },
  transportCarList: { page: list, params: { kind: 'car', enterInfo: null } },
  transportEscortList: { page: list, params: { kind: 'escort', enterInfo: null } },
  transportTrailList: { page: list, params: { kind: 'trailer', enterInfo: null } },

  checkDriver: { page: form, params: { kind: 'driver', enterInfo: null, data: null } },
  checkCar: { page: form, params: { kind: 'car', enterInfo: null, data: null } },
  checkEscort: { page: form, params: { kind: 'escort', enterInfo: null, data: null } },
  checkTrail: { page: form, params: { kind: 'trailer', enterInfo: null, data: null } },
})
