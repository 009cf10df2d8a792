import type { User } from '../../shell/session'
import { is } from '../../records/codes'
import { goBack } from '../../shell/router'
import { backPage, currentUser, worksNationally } from '../../shell/session'

export const homeOfLabels = (user: User) => worksNationally(user) ? 'nationaldepartment' : 'department'

/** Authorities return to their home, enterprises to the screen where they scanned. */
export function goback() {
  const user = currentUser()
  return is(user.userType, 1) ? backPage(homeOfLabels(user)) : goBack()
}
