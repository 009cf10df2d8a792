/** The regulator roles that can read the whole knowledge base. */
const rolesForAll = [
  '402822c56df60394016df609bb600006',
  '402822c56df60394016df609bb600061',
  '402822c56df60394016df609f5300007',
  '402822c56df60394016df60a10c70008',
  'ff808081762b9f38017682fb2b800030',
]

/** The roles whose items are listed; an empty string lists all items. */
export const scopeOf = (roles: string[]) => roles.some(role => rolesForAll.includes(role)) ? '' : roles.join(',')
