/** Those of the regulators' roles that read the whole knowledge base. */
const rolesForAll = [
  '402822c56df60394016df609bb600006',
  '402822c56df60394016df609bb600061',
  '402822c56df60394016df609f5300007',
  '402822c56df60394016df60a10c70008',
  'ff808081762b9f38017682fb2b800030',
]

/** For which roles the items are listed; an empty text lists all. */
export const scopeOf = (roles: string[]) => roles.some(role => rolesForAll.includes(role)) ? '' : roles.join(',')
