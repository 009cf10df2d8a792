import type { Tracked } from './tracking'
import { isPhone } from '../shell/isPhone'
import { $locals } from '../shell/locals'

/** Leaves the app; a browser closes only windows that a page opened. */
export async function exitApp() {
  if (!isPhone())
    return window.close()
  const { App } = await import('@capacitor/app')
  // Closed, the app would record the way of a transport no further.
  return await isTracking() ? App.minimizeApp() : App.exitApp()
}

/** The tracks for which a full phone has no room: they end with the app. */
export const unkept = new Map<string, Tracked>()

/** Most users never track anything: for them none of it loads. */
async function hasTracked() {
  return unkept.size > 0 || (await indexedDB.databases()).some(({ name }) => name === 'tracking')
}

/** Whether a way is being recorded, also by an earlier run of the app. */
export const isTracking = async () => await hasTracked() && (await import('./tracking')).isTracking()

/** Once the first screen stands: the back key, a driver's unfinished way, the splash screen, the leave to read positions. */
export async function startPhone(onBackKey: () => void) {
  const resumed = hasTracked().then(async found => found && (await import('./tracking')).resumeTracking())
  if (!isPhone())
    return followBrowserHistory(onBackKey)
  const [{ App }, { SplashScreen }] = await Promise.all([import('@capacitor/app'), import('@capacitor/splash-screen')])
  App.addListener('backButton', onBackKey)
  SplashScreen.hide()
  // Android asks its user one question at a time.
  resumed.finally(askForPosition)
}

/** The web view asks the user when a position is first wanted: not before he has read what for. Whatever he answers, nothing further happens. */
export function askForPosition() {
  if (!isPhone() || !$locals.getObject('viewFlag'))
    return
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
 * Safari's passes over entries that were added without a tap, so the one of a tap stays, and is returned to.
 */
function followBrowserHistory(onBackKey: () => void) {
  let [top, guarded, isReturning] = [0, 0, false]
  function guard() {
    top = Math.random()
    history.pushState(top, '')
    isReturning = false
  }
  guard()
  addEventListener('click', () => {
    if (history.length === guarded)
      return
    guard()
    guarded = history.length
  }, true)
  addEventListener('popstate', ({ state }) => {
    const isPressed = !isReturning
    isReturning = state !== top
    if (!isReturning)
      return
    // After a step back in a framed page, Safari still takes the top for its place, and would load the app anew to go there: not so from further below.
    history.go(history.state === top ? -1 : 1)
    if (isPressed)
      onBackKey()
  })
}
