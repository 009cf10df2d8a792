import { RequestError, withTimeout } from './send'

const loadTimeout = 20_000

/** Loads a file of the app, with retries if that fails. */
export const load = <T>(importFile: () => Promise<T>) => withTimeout(loadTimeout, () => loadWithRetries(importFile, [300, 1500]))

async function loadWithRetries<T>(importFile: () => Promise<T>, [pause, ...pauses]: number[]): Promise<T> {
  try {
    return await importFile()
  }
  catch (error) {
    if (!pause)
      throw new RequestError(String(error))
    await new Promise(resolve => setTimeout(resolve, pause))
    return loadWithRetries(importFile, pauses)
  }
}
