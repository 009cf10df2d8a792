import type { Call, Family } from '../api'
import { visibleManifest } from './manifests'

const detail = (call: Call) => visibleManifest(call, call.params.id)

const linesOf = (key: unknown) => (call: Call) => visibleManifest(call, key).wasteList

export const manifestDetail: Family = (business, mobile) => {
  business.get('/tranManifest/getTranPlan3/:id', detail)
  business.get('/tranManifest/getWasteInfo/:paperno', call => linesOf(call.params.paperno)(call))
  mobile.get('/tranManifest/getTranManifwasteList/:id', call => linesOf(call.params.id)(call))
  business.post('/tBasTranManifwaste/wasteList', call => linesOf(call.body.paperno)(call))
  business.post('/tBasTranManifwaste/list', call => linesOf(call.body.paperno)(call))
}
