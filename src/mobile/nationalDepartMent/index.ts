import { screens } from '../../shell/router'

/** What national authorities, and those of provinces without a system of their own, read in the register of all provinces. */
export default screens({
  nationaldepartment: { page: () => import('./indexMenu.vue') },
})
