import { watch } from 'vue'
import { $locals } from './locals'
import { preload, shown } from './router'

type Ways = Record<string, string[]>

const key = 'ways'
const pause = 500

/** Until a user has taken ways of his own. */
const usualWays: Ways = { fdLogin: ['login'], login: ['rolepage'], rolepage: ['toMe'] }

/** Learns which screens the user opens from which, and fetches them while he looks at the first. */
export function followWays() {
  watch(shown, (step, left) => {
    const ways: Ways = { ...usualWays, ...$locals.getObject<Ways>(key) }
    const taken = ways[left?.name ?? ''] ?? []
    if (left && step && !taken.includes(step.name))
      $locals.setObject(key, { ...ways, [left.name]: [...taken, step.name] })
    setTimeout(fetchAll, pause, ways[step?.name ?? ''])
  }, { immediate: true })
}

async function fetchAll(names: string[] = []) {
  for (const name of names)
    await preload(name).catch(() => {})
}
