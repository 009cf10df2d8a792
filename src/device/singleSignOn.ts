declare global {
  interface Window {
    /** Present where the government's app hosts this one: gives a JSON text whose `data` is an authorization code. */
    governmentSignOn?: (success: (result: string) => void, failure: (reason: string) => void) => void
  }
}

export const hasSingleSignOn = () => typeof window.governmentSignOn === 'function'

/** The code that the business API exchanges for an account. */
export async function authorizationCode(): Promise<string> {
  const result = await new Promise<string>((resolve, reject) => window.governmentSignOn!(resolve, reject))
  return JSON.parse(result).data
}
