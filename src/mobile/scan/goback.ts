import type { User } from '../../shell/session'
import { is } from '../../records/codes'
import { goBack } from '../../shell/router'
import { backPage, currentUser, hasNationalHome } from '../../shell/session'

export const authorityHomeOf = (user: User) => hasNationalHome(user) ? 'nationaldepartment' : 'department'

/** Authorities return to their home, enterprises to the screen where they scanned. */
export function goback() {
  const user = currentUser()
  return is(user.userType, 1) ? backPage(authorityHomeOf(user)) : goBack()
}
