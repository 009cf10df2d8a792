/** Resolves as soon as the app is visible. */
export async function seen() {
  while (document.hidden)
    await new Promise(resolve => document.addEventListener('visibilitychange', resolve, { once: true }))
}
