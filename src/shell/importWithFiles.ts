import { isNativeApp } from './isNativeApp'

/** Files that are loaded or being loaded, by address. Those that the page itself names are there before this code runs. */
const files = new Map<string, Promise<unknown>>(
  Array.from(document.querySelectorAll<HTMLScriptElement & HTMLLinkElement>('script, link'), ({ src, href }) => [src || href, Promise.resolve()]),
)

/**
 * Takes the place of Vite's function around each `import()`: loads all files that the import needs first, modules into the browser's cache.
 * Browsers such as Chromium before version 156 never request a module again if its first request fails, so its screen would stay closed until the app is reloaded.
 * In a build for a fixed path (`--base`), the files are named relative to the page, and there is no importer.
 */
export async function importWithFiles<T>(importModule: () => Promise<T>, neededFiles: string[], importer = document.baseURI) {
  await Promise.all(neededFiles.map(file => loadOnce(new URL(file, importer).href)))
  return importModule()
}

function loadOnce(address: string) {
  const file = files.get(address) ?? (address.endsWith('.css') ? addStyleSheet(address) : fetchIntoCache(address))
  files.set(address, file)
  file.catch(() => files.delete(address))
  return file
}

async function fetchIntoCache(address: string) {
  // The Android app contains its files, and its web view doesn't cache them.
  if (isNativeApp())
    return
  const response = await fetch(address)
  if (!response.ok)
    throw new Error(response.statusText)
  await response.blob()
}

function addStyleSheet(href: string) {
  const link = Object.assign(document.createElement('link'), { rel: 'stylesheet', crossOrigin: '', href })
  return new Promise((resolve, reject) => {
    link.onload = resolve
    link.onerror = () => reject(new Error(`${href} failed to load`))
    // Takes the place of one that failed, as the order of style sheets decides between equal rules.
    const failed = document.querySelector(`link[href="${href}"]`)
    if (failed)
      failed.replaceWith(link)
    else
      document.head.append(link)
  })
}
