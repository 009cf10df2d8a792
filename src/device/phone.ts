declare global {
  interface Window {
    /** Put there by the phone's shell around the web view. */
    Capacitor?: { isNativePlatform: () => boolean }
  }
}

export const isPhone = () => window.Capacitor?.isNativePlatform() ?? false

/** Leaves the app; a browser closes only windows that a page opened. */
export async function exitApp() {
  if (isPhone())
    return (await import('@capacitor/app')).App.exitApp()
  window.close()
}

/** Once the first screen stands: the back key, a driver's unfinished way, the status bar, the splash screen, the leave to read positions. */
export async function startPhone(onBackKey: () => void) {
  if ('tracks' in localStorage)
    import('./tracking').then(({ resumeTracking }) => resumeTracking())
  if (!isPhone())
    return followBrowserHistory(onBackKey)
  const [{ App }, { SplashScreen }, { StatusBar, Style }] = await Promise.all([
    import('@capacitor/app'),
    import('@capacitor/splash-screen'),
    import('@capacitor/status-bar'),
  ])
  App.addListener('backButton', onBackKey)
  // Dark signs, as our ground is light whatever the phone's own colours are.
  StatusBar.setStyle({ style: Style.Light })
  SplashScreen.hide()
  askForPosition()
}

/** The web view asks the user when a position is first wanted. Whatever he answers, nothing further happens. */
function askForPosition() {
  try {
    navigator.geolocation.getCurrentPosition(() => {}, () => {})
  }
  catch {
    alert('权限获取失败')
  }
}

/** One history entry always lies above the page's own, so that the browser's back key never leaves the app by accident. */
function followBrowserHistory(onBackKey: () => void) {
  const guard = () => history.state !== 'app' && history.pushState('app', '')
  guard()
  addEventListener('pointerup', guard)
  addEventListener('popstate', () => {
    guard()
    onBackKey()
  })
}
