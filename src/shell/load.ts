import { inTime, LostConnection } from './send'

const patience = 20_000

/** Loads a file of the app, with retries if that fails. */
export const load = <T>(file: () => Promise<T>) => inTime(patience, () => loadOften(file, [300, 1500]))

async function loadOften<T>(file: () => Promise<T>, [pause, ...pauses]: number[]): Promise<T> {
  try {
    return await file()
  }
  catch (error) {
    if (!pause)
      throw new LostConnection(String(error))
    await new Promise(resolve => setTimeout(resolve, pause))
    return loadOften(file, pauses)
  }
}

/** Retries failed style sheets until they load: a second import of the same screen doesn't request them again. */
export function insistOnStyles() {
  addEventListener('error', ({ target }) => {
    if (target instanceof HTMLLinkElement && target.rel === 'stylesheet')
      setTimeout(() => target.replaceWith(target.cloneNode()), 1000)
  }, true)
}
