import type { User } from '../../shell/session'
import { is } from '../../records/codes'
import { goBack } from '../../shell/router'
import { backPage, currentUser, worksNationally } from '../../shell/session'

type Home = 'department' | 'nationaldepartment'

export const homeOfLabels = (user: User): Home => worksNationally(user) ? 'nationaldepartment' : 'department'

/** A regulator comes back to his home, an enterprise to the screen where it scanned. */
export function goback(homeOf: (user: User) => Home = homeOfLabels) {
  const user = currentUser()
  return is(user.userType, 1) ? backPage(homeOf(user)) : goBack()
}
