import { screens } from '../../../shell/router'

export default screens({
  drivertakepaper: { page: () => import('./drivertakepaper.vue'), params: { tranmanifest: null, driverlist: null, wasteList: [] } },
})
