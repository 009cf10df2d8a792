/** Resolves as soon as the app is visible. */
export async function untilVisible() {
  while (document.hidden)
    await new Promise(resolve => document.addEventListener('visibilitychange', resolve, { once: true }))
}
