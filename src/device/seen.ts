/** Settles as soon as somebody looks at the app. */
export async function seen() {
  while (document.hidden)
    await new Promise(resolve => document.addEventListener('visibilitychange', resolve, { once: true }))
}
