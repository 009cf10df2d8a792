import { latest } from '../../ui/page/latest'

/**
 * Finds what a record has along and its form doesn't show. The first save waits for it and asks again if it didn't come;
 * after that nothing is added, as a second try must be the same record.
 */
export function filedAlong(find: () => Promise<unknown>) {
  const isFound = latest(async () => {
    await find()
    return true
  }, { once: true })
  let wasTried = false

  return async () => {
    if (!wasTried && !isFound.value)
      await isFound.ask().catch(() => {})
    wasTried = true
  }
}
