import type { User } from '../../shell/session'
import { open } from '../../shell/router'
import { currentRoles, currentUser, worksNationally } from '../../shell/session'
import { AppType, isEdition } from '../../shell/settings'

const hubProvinces = ['11', '14', '23', '46', '54', '66', '41']

/** Where the national edition's work tab leads; nowhere for an administrator. */
export function workScreenOf(user: User, roles: string[]) {
  if (worksNationally(user, hubProvinces))
    return 'nationaldepartment'
  return roles[0]?.includes('ADMIN_ROLE') ? null : 'rolepage'
}

export async function toWork() {
  const screen = isEdition(AppType.R37) ? workScreenOf(currentUser(), currentRoles()) : 'rolepage'
  if (screen && !await open(screen, {}, { motion: 'none' }))
    await open('rolepage', {}, { motion: 'none' })
}
