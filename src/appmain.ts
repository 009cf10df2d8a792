import type { Screen } from './shell/router'

/** The screens of all areas except the sign-in and the first generation. All these `index.ts` are loaded together, so they should only declare screens. */
export const areas = Object.values(import.meta.glob<Record<string, Screen>>(['./mobile/**/index.ts', '!./mobile/login/*', '!./mobile/newcontroller/**'], { eager: true, import: 'default' }))
