import type { Edition } from './editions'

/** The kinds of users, which decide what tiles the hub shows. */
export type UserKind = 'Cfqy' | 'JY' | 'GL' | 'Driver' | 'YSDW' | 'YFDW' | 'DCWD' | 'Gygfqy' | 'DCSD' | 'SJZCD'

interface Rule {
  matches: (role: string) => boolean
  flag?: UserKind
  /** The flag is set in the national edition only. */
  national?: boolean
}

const has = (code: string) => (role: string) => role.includes(code)

/** For each role the first rule that matches decides, even if it sets no flag. */
function rulesOf(regulatorRoles: string[], isAuthority: boolean): Rule[] {
  return [
    { matches: has('gygfcsy'), flag: 'Gygfqy' },
    { matches: has('wswncsy') },
    { matches: has('wxfwcsy'), flag: 'Cfqy' },
    { matches: has('ylfwcsy'), flag: 'YFDW' },
    { matches: has('jydw'), flag: 'JY' },
    { matches: has('hmjy'), flag: 'JY' },
    { matches: has('ysdw'), flag: 'YSDW' },
    { matches: has('sjwd'), flag: 'DCWD' },
    { matches: has('sjqy'), flag: 'DCSD', national: true },
    { matches: has('sjzcd'), flag: 'SJZCD', national: true },
    { matches: has('dcjzzyd'), flag: 'SJZCD' },
    { matches: has('ylfw-yfzzd'), flag: 'YFDW' },
    { matches: has('ylfw-yfwd') },
    { matches: role => regulatorRoles.some(id => role.includes(id)), flag: 'GL' },
    { matches: role => role === 'sj', flag: 'Driver' },
    { matches: () => isAuthority, flag: 'GL' },
  ]
}

interface UserContext {
  roles: string[]
  isAuthority: boolean
  regulatorRoles: string[]
  edition: Edition
}

export function userKindsOf({ roles, isAuthority, regulatorRoles, edition }: UserContext) {
  const rules = rulesOf(regulatorRoles, isAuthority)
  const flags = roles
    .map(role => rules.find(({ matches }) => matches(role)))
    .filter(rule => !rule?.national || edition === 'R37')
    .flatMap(rule => rule?.flag ?? [])
  return new Set(flags)
}
