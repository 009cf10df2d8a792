import accountManage from './mobile/accountManage'
import fillIn from './mobile/productwaste/fillIn'
import role from './mobile/role'

/** The areas whose screens the app loads, besides signing in. */
export const areas = [
  accountManage,
  fillIn,
  role,
]
