import { watch } from 'vue'
import { $locals } from './locals'
import { currentScreen, preload } from './router'

type NextScreens = Record<string, string[]>

const key = 'ways'
const preloadDelay = 500

/** Remembers which screens the user opens from each screen, and preloads them when that screen is shown again. */
export function preloadLikelyScreens() {
  watch(currentScreen, (entry, previous) => {
    const nextScreens = $locals.getObject<NextScreens>(key) ?? {}
    const opened = nextScreens[previous?.name ?? ''] ?? []
    if (previous && entry && !opened.includes(entry.name))
      $locals.setObject(key, { ...nextScreens, [previous.name]: [...opened, entry.name] })
    preloadScreens(nextScreens[entry?.name ?? ''])
  }, { immediate: true })
}

/** Resolves the given number of milliseconds after the shown screen is drawn. */
export const untilDrawn = (ms = 0) => new Promise(resolve => requestAnimationFrame(() => setTimeout(resolve, ms)))

/** Fetches screens that the shown one leads to, while the user reads. */
export async function preloadScreens(names: string[] = []) {
  await untilDrawn(preloadDelay)
  for (const name of names)
    await preload(name).catch(() => {})
}
