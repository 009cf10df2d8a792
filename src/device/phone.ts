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

/**
 * One history entry of the app always lies above all others, those of framed pages too:
 * the browser's back key comes to the app, and never leaves it by accident.
 */
function followBrowserHistory(onBackKey: () => void) {
  let guarded: number
  function guard() {
    history.pushState('app', '')
    guarded = history.length
  }
  guard()
  addEventListener('pointerup', () => history.length === guarded || guard())
  addEventListener('popstate', () => {
    guard()
    onBackKey()
  })
}
