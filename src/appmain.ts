import type { Screen } from './shell/router'

/** Every area's screens, besides signing in and the first generation. All their `index.ts` load at once, so they only declare. */
export const areas = Object.values(import.meta.glob<Record<string, Screen>>(['./mobile/**/index.ts', '!./mobile/login/*', '!./mobile/newcontroller/**'], { eager: true, import: 'default' }))
