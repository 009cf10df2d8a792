import { screens } from '../../shell/router'

export default screens({
  tranmanifest: { page: () => import('./tranmanifest.vue'), params: { role: null, query: null, status: null, type: null, belmar: null } },
  tranmanifestNational: { page: () => import('./tranmanifestNational.vue'), params: { ldbh: null } },
})
