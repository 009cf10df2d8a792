import type { Tracked } from './tracking'
import { isNativeApp } from '../shell/isNativeApp'
import { $locals } from '../shell/locals'

/** Leaves the app; a browser closes only windows that a page opened. */
export async function exitApp() {
  if (!isNativeApp())
    return window.close()
  const { App } = await import('@capacitor/app')
  // Exiting would end the tracking of a transport.
  return await isTracking() ? App.minimizeApp() : App.exitApp()
}

/** Tracks that couldn't be stored because the phone is full. They are lost when the app closes. */
export const unsavedTracks = new Map<string, Tracked>()

/** Whether this phone has ever tracked a transport. Most never do, and needn't load the tracking code. */
async function hasTracked() {
  return unsavedTracks.size > 0 || (await indexedDB.databases()).some(({ name }) => name === 'tracking')
}

/** Whether a transport is being tracked, even if an earlier run of the app started it. */
export const isTracking = async () => await hasTracked() && (await import('./tracking')).isTracking()

/** Called once the first screen is shown: handles the back key, resumes tracking, hides the splash screen and asks for the location permission. */
export async function initDevice(onBackKey: (exitApp: () => void) => void) {
  const resumed = hasTracked().then(async found => found && (await import('./tracking')).resumeTracking())
  if (!isNativeApp())
    return handleBrowserBack(onBackKey)
  const [{ App }, { SplashScreen }] = await Promise.all([import('@capacitor/app'), import('@capacitor/splash-screen')])
  App.addListener('backButton', () => onBackKey(exitApp))
  SplashScreen.hide()
  // Android shows only one permission dialog at a time.
  resumed.finally(requestLocationPermission)
}

/** Requests a position only to bring up the permission dialog, and not before the user has accepted the privacy text. The result isn't used. */
export function requestLocationPermission() {
  if (!isNativeApp() || !$locals.getObject('viewFlag'))
    return
  try {
    navigator.geolocation.getCurrentPosition(() => {}, () => {})
  }
  catch {
    alert('权限获取失败')
  }
}

/**
 * Always keeps a history entry of the app above all others, including those of framed pages,
 * so that the browser's back button is handled by the app and never leaves it by accident.
 * Safari skips entries that were added without a tap, so one that was added on a tap is kept and returned to.
 */
function handleBrowserBack(onBackKey: (leaveApp: () => void) => void) {
  let [topState, guardedLength, isReturning, isLeaving] = [0, 0, false, false]
  function guard() {
    topState = Math.random()
    history.pushState(topState, '')
    isReturning = isLeaving = false
  }
  /** Browsers rarely let a page close its window, so this goes back to the page before the app. If there is none, the next press of the back button leaves the app. */
  function leaveApp() {
    window.close()
    isLeaving = true
    history.back()
  }
  guard()
  addEventListener('click', () => {
    if (history.length === guardedLength && !isLeaving)
      return
    guard()
    guardedLength = history.length
  }, true)
  addEventListener('popstate', ({ state }) => {
    if (isLeaving)
      return history.back()
    const isPressed = !isReturning
    isReturning = state !== topState
    if (!isReturning)
      return
    // After a step back in a framed page, Safari still believes it is at the top entry, and going forward to it would reload the app. Going one entry further back first avoids that.
    history.go(history.state === topState ? -1 : 1)
    if (isPressed)
      onBackKey(leaveApp)
  })
}
