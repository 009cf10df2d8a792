import type { Position } from './position'
import { isNativeApp } from '../shell/isNativeApp'
import { untilVisible } from './untilVisible'

type PositionHandler = (position: Position) => void

export interface PositionWatch {
  /** False when the user refuses to share the position. */
  allowed: Promise<boolean>
  stop: () => void
}

const positionTimeout = 5_000

/** Metres; a phone that doesn't move sends nothing. */
export const minDistance = 50

/** Follows the position: on the phone also while it is locked, in a browser while the app is open. */
export const watchPosition = (onPosition: PositionHandler) => isNativeApp() ? watchInBackground(onPosition) : watchWhileOpen(onPosition)

function watchWhileOpen(onPosition: PositionHandler): PositionWatch {
  let id = 0
  const allowed = new Promise<boolean>((resolve) => {
    if (!navigator.geolocation)
      return resolve(false)
    // The first position can take long, but a permission that was already granted is known at once.
    navigator.permissions?.query({ name: 'geolocation' }).then(({ state }) => state === 'granted' && resolve(true))
    id = navigator.geolocation.watchPosition(
      ({ coords: { longitude, latitude, accuracy, speed }, timestamp: time }) => {
        resolve(true)
        onPosition({ longitude, latitude, accuracy, speed, time })
      },
      ({ code, PERMISSION_DENIED }) => resolve(code !== PERMISSION_DENIED),
      { enableHighAccuracy: true, timeout: positionTimeout },
    )
  })
  return { allowed, stop: () => navigator.geolocation?.clearWatch(id) }
}

function watchInBackground(onPosition: PositionHandler): PositionWatch {
  const plugin = import('./backgroundGeolocation')
  const allowed = start().catch(() => false)

  /** Requests the permissions first: without the one for positions Android ends the service, and without the one for notifications the driver doesn't see that it runs. */
  async function start(): Promise<boolean> {
    const { backgroundGeolocation: phone } = await plugin
    // Android ends an app that starts such a service behind a locked screen.
    await untilVisible()
    if ((await phone.requestPermissions()).location !== 'granted')
      return false
    let refusal: string | undefined
    await phone.start({
      backgroundTitle: '运输中',
      backgroundMessage: '正在记录运输轨迹',
      distanceFilter: minDistance,
      requestPermissions: false,
    }, (position, error) => {
      refusal ??= error && (error.code ?? error.message)
      if (position)
        onPosition({ ...position, time: position.time ?? Date.now() })
    })
    // A successful start reports nothing. But the phone answers calls in order, so a refusal would have arrived by now.
    await phone.checkPermissions()
    if (refusal !== 'ALREADY_STARTED')
      return !refusal
    // The service is still running from before a reload of the page.
    await stop()
    return start()
  }

  /** The first call fails if the service is still starting. It has started by then, so a second call works. */
  async function stop() {
    const { backgroundGeolocation: phone } = await plugin
    await phone.stop().catch(() => phone.stop())
  }

  return {
    allowed,
    // Where nothing was started, the plugin would begin a service just to stop it, and the app would crash.
    stop: async () => await allowed && stop(),
  }
}
