import { screens } from '../../shell/router'

const manifests = () => import('./tranmanifest.vue')

/** The screens of the national register, for the national level and for authorities of provinces that don't use the role hub (`rolepage`). */
export default screens({
  nationaldepartment: { page: () => import('./indexMenu.vue') },
  tranmanifestAdmin: { page: manifests, params: { type: '0' } },
  tranmanifestKSAdmin: { page: manifests, params: { type: '1' } },
  tranmanifestViews: { page: () => import('./tranmanifestNational.vue'), params: { ldbh: null, type: null } },
})
