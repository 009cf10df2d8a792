import { screens } from '../../shell/router'

/** The yearly assessment of enterprises and authorities. */
export default screens({
  specificationIndex: { page: () => import('./index.vue') },
  specificationIndex37: { page: () => import('./index.vue') },
})
