import type { RouteGroup } from '../../api'
import { bindCrew, collectAfterBinding, collectAtOnce, collectSeveral, dispatch } from './dispatch'
import { end, endSeveral, start } from './driving'
import { finish, finishLine } from './finish'
import { fillIn, handOver, refuseWaste } from './handOver'

/** The requests that move a manifest from step to step, in the order of the steps. */
export const stepRoutes: RouteGroup = (business, mobile) => {
  business.post('/tBasTranManifest/saveManifest', fillIn)
  business.post('/tBasTranManifest/manifestDispatch', dispatch)
  business.post('/tBasTranManifest/manifestOut', handOver)

  mobile.post('/tranManifest/updateTranBindByApp', bindCrew)
  mobile.post('/tranManifest/updateMedicalTranManifest', collectAfterBinding)
  mobile.post('/tranManifest/updateTranBind', collectAtOnce)
  mobile.post('/tranManifest/updateTranBindMKMedical', collectSeveral)

  mobile.post('/tranManifest/startTran', start)
  mobile.post('/tranManifest/startOneTran', start)
  business.post('/tBasTranManifest/manifestCancel/:id', refuseWaste)
  mobile.post('/tranManifest/finishOneTran', end)
  mobile.post('/tranManifest/finishMultipleTran', endSeveral)

  business.post('/tBasTranManifest/manifestFinish', finish)
  business.post('/tranManifest/tranfinish', finishLine)
  business.post('/basMedicalTranmanifest/tranfinish', finishLine)
}
