import { watch } from 'vue'
import { $locals } from './locals'
import { currentScreen, preload } from './router'

type NextScreens = Record<string, string[]>

const key = 'ways'
const pause = 500

/** Remembers which screens the user opens from each screen, and preloads them when that screen is shown again. */
export function preloadLikelyScreens() {
  watch(currentScreen, (step, left) => {
    const ways = $locals.getObject<NextScreens>(key) ?? {}
    const taken = ways[left?.name ?? ''] ?? []
    if (left && step && !taken.includes(step.name))
      $locals.setObject(key, { ...ways, [left.name]: [...taken, step.name] })
    preloadScreens(ways[step?.name ?? ''])
  }, { immediate: true })
}

/** Resolves the given number of milliseconds after the shown screen is drawn. */
export const untilDrawn = (ms = 0) => new Promise(resolve => requestAnimationFrame(() => setTimeout(resolve, ms)))

/** Fetches screens that the shown one leads to, while the user reads. */
export async function preloadScreens(names: string[] = []) {
  await untilDrawn(pause)
  for (const name of names)
    await preload(name).catch(() => {})
}
