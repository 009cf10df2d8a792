declare global {
  interface Window {
    /** Set by the native app around the web view. */
    Capacitor?: { isNativePlatform: () => boolean }
  }
}

export const isNativeApp = () => window.Capacitor?.isNativePlatform() ?? false
