declare global {
  interface Window {
    /** Put there by the phone's shell around the web view. */
    Capacitor?: { isNativePlatform: () => boolean }
  }
}

export const isPhone = () => window.Capacitor?.isNativePlatform() ?? false
