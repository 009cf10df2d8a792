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

/** Retries failed style sheets until they load: a second import of the same screen doesn't request them again. */
export function retryStyleSheets() {
  addEventListener('error', ({ target }) => {
    if (target instanceof HTMLLinkElement && target.rel === 'stylesheet')
      setTimeout(() => target.replaceWith(target.cloneNode()), 1000)
  }, true)
}
