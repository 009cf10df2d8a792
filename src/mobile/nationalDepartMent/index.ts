import { screens } from '../../shell/router'

const manifests = () => import('./tranmanifest.vue')

/** Screens on the register of all provinces, for national authorities and those of provinces that don't use the role hub. */
export default screens({
  nationaldepartment: { page: () => import('./indexMenu.vue') },
  tranmanifestAdmin: { page: manifests, params: { type: '0' } },
  tranmanifestKSAdmin: { page: manifests, params: { type: '1' } },
  tranmanifestViews: { page: () => import('./tranmanifestNational.vue'), params: { ldbh: null, type: null } },
})
