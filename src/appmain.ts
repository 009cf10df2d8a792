import accountManage from './mobile/accountManage'
import disposalunit from './mobile/disposalunit'
import driver from './mobile/driver'
import driverRoute from './mobile/driver/route'
import driverTake from './mobile/driver/take'
import enterpriseLedgers from './mobile/enterpriseLedgers'
import knowledge from './mobile/knowledge'
import nationalTran from './mobile/nationalTran'
import notice from './mobile/notice'
import productwaste from './mobile/productwaste'
import fillIn from './mobile/productwaste/fillIn'
import handOver from './mobile/productwaste/handOver'
import role from './mobile/role'
import scan from './mobile/scan'
import tranmanifest from './mobile/tranmanifest'
import transportManage from './mobile/transportManage'
import warehouse from './mobile/warehouse'

/** The areas whose screens the app loads, besides signing in. Their `index.ts` only declare, as all of them load at once. */
export const areas = [
  accountManage,
  disposalunit,
  driver,
  driverRoute,
  driverTake,
  fillIn,
  handOver,
  nationalTran,
  productwaste,
  role,
  tranmanifest,
  transportManage,
  scan,
  warehouse,
  notice,
  knowledge,
  enterpriseLedgers,
]
