/** Small records kept on the phone, each as JSON text under its own key. */
export const $locals = {
  setObject: (key: string, value: unknown) => localStorage.setItem(key, JSON.stringify(value ?? null)),

  getObject<T>(key: string): T | null {
    try {
      return JSON.parse(localStorage.getItem(key) ?? 'null')
    }
    catch {
      return null
    }
  },

  remove: (key: string) => localStorage.removeItem(key),
}
