import { useQuery } from '../../ui/page/useQuery'

/**
 * Looks up fields that are saved with a record but not shown in its form. The first save waits for them, and retries a failed lookup.
 * Later saves don't, because a repeated save must send the same record.
 */
export function loadBeforeSave(find: () => Promise<unknown>) {
  const lookup = useQuery(async () => {
    await find()
    return true
  }, { once: true })
  let wasTried = false

  return async () => {
    if (!wasTried && !lookup.value)
      await lookup.reload().catch(() => {})
    wasTried = true
  }
}
