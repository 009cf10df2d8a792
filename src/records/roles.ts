import type { Edition } from './editions'

/** The kinds of users, which decide what tiles the role hub (`rolepage`) shows. */
export type UserKind = 'Cfqy' | 'JY' | 'GL' | 'Driver' | 'YSDW' | 'YFDW' | 'DCWD' | 'Gygfqy' | 'DCSD' | 'SJZCD'

interface Rule {
  matches: (role: string) => boolean
  kind?: UserKind
  /** In the other editions, such a role gives no kind. */
  isNationalOnly?: boolean
}

const has = (code: string) => (role: string) => role.includes(code)

/** For each role the first rule that matches decides, even if it gives no kind. */
function rulesOf(regulatorRoles: string[], isAuthority: boolean): Rule[] {
  return [
    { matches: has('gygfcsy'), kind: 'Gygfqy' },
    { matches: has('wswncsy') },
    { matches: has('wxfwcsy'), kind: 'Cfqy' },
    { matches: has('ylfwcsy'), kind: 'YFDW' },
    { matches: has('jydw'), kind: 'JY' },
    { matches: has('hmjy'), kind: 'JY' },
    { matches: has('ysdw'), kind: 'YSDW' },
    { matches: has('sjwd'), kind: 'DCWD' },
    { matches: has('sjqy'), kind: 'DCSD', isNationalOnly: true },
    { matches: has('sjzcd'), kind: 'SJZCD', isNationalOnly: true },
    { matches: has('dcjzzyd'), kind: 'SJZCD' },
    { matches: has('ylfw-yfzzd'), kind: 'YFDW' },
    { matches: has('ylfw-yfwd') },
    { matches: role => regulatorRoles.some(id => role.includes(id)), kind: 'GL' },
    { matches: role => role === 'sj', kind: 'Driver' },
    { matches: () => isAuthority, kind: 'GL' },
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
  const kinds = roles
    .map(role => rules.find(({ matches }) => matches(role)))
    .filter(rule => !rule?.isNationalOnly || edition === 'R37')
    .flatMap(rule => rule?.kind ?? [])
  return new Set(kinds)
}
