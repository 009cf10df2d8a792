import { screens } from '../../shell/router'

const manifests = () => import('./tranmanifest.vue')

/** What national authorities, and those of provinces without a system of their own, read in the register of all provinces. */
export default screens({
  nationaldepartment: { page: () => import('./indexMenu.vue') },
  tranmanifestAdmin: { page: manifests, params: { type: '0' } },
  tranmanifestKSAdmin: { page: manifests, params: { type: '1' } },
  tranmanifestViews: { page: () => import('./tranmanifestNational.vue'), params: { ldbh: null, type: null } },
})
