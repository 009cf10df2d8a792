import type { User } from '../../shell/session'
import { open } from '../../shell/router'
import { currentRoles, currentUser, hasNationalHome, hubProvinces } from '../../shell/session'
import { AppType, isEdition } from '../../shell/settings'

/** The screen that the national edition's work tab opens; null for administrators without a national home. */
export function workScreenOf(user: User, roles: string[]) {
  // Authorities of province 41 start on the national home, but this tab takes them to the role hub.
  if (hasNationalHome(user, [...hubProvinces, '41']))
    return 'nationaldepartment'
  return roles[0]?.includes('ADMIN_ROLE') ? null : 'rolepage'
}

export async function toWork() {
  const screen = isEdition(AppType.R37) ? workScreenOf(currentUser(), currentRoles()) : 'rolepage'
  if (screen && !await open(screen, {}, { motion: 'none' }))
    await open('rolepage', {}, { motion: 'none' })
}
