import type { Call, RouteGroup } from '../../api'
import { visibleManifest } from './manifests'

const detail = (call: Call) => visibleManifest(call, call.params.key)

const lines = (call: Call) => visibleManifest(call, call.params.key ?? call.body.paperno).wasteList

export const manifestDetailRoutes: RouteGroup = (business, mobile) => {
  business.get('/tranManifest/getTranPlan3/:key', detail)
  business.get('/tranManifest/getWasteInfo/:key', lines)
  mobile.get('/tranManifest/getTranManifwasteList/:key', lines)
  business.post('/tBasTranManifwaste/wasteList', lines)
  business.post('/tBasTranManifwaste/list', lines)
}
