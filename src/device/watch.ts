import type { Position } from './position'
import { isPhone } from './phone'

type Take = (position: Position) => void

export interface Watch {
  /** False when the user keeps his position to himself. */
  allowed: Promise<boolean>
  stop: () => void
}

const patience = 5_000

/** Metres; a phone that lies still sends nothing. */
export const shortestStep = 50

/** Follows the position: on the phone also while it is locked, in a browser while the app is open. */
export const watchPosition = (take: Take) => isPhone() ? watchAlways(take) : watchWhileOpen(take)

function watchWhileOpen(take: Take): Watch {
  let id = 0
  const allowed = new Promise<boolean>((resolve) => {
    if (!navigator.geolocation)
      return resolve(false)
    id = navigator.geolocation.watchPosition(
      ({ coords: { longitude, latitude, accuracy, speed }, timestamp: time }) => {
        resolve(true)
        take({ longitude, latitude, accuracy, speed, time })
      },
      ({ code, PERMISSION_DENIED }) => resolve(code !== PERMISSION_DENIED),
      { enableHighAccuracy: true, timeout: patience },
    )
  })
  return { allowed, stop: () => navigator.geolocation?.clearWatch(id) }
}

/** A phone without Google's services gets nothing from the plugin: there the web view helps out while the app is open. */
function watchAlways(take: Take): Watch {
  let help: Watch | undefined
  let isStopped = false
  let tell!: (allowed?: boolean) => void
  const answer = new Promise<boolean | undefined>(resolve => tell = resolve)
  setTimeout(tell, patience)

  const plugin = import('./backgroundGeolocation')
  const watcher = plugin.then(({ backgroundGeolocation }) => backgroundGeolocation.addWatcher({
    backgroundTitle: '运输中',
    backgroundMessage: '正在记录运输轨迹',
    distanceFilter: shortestStep,
  }, (position, error) => {
    tell(!error)
    if (position)
      take({ ...position, time: position.time ?? Date.now() })
  }))
  watcher.catch(() => tell(false))

  return {
    allowed: answer.then((allowed) => {
      if (allowed !== undefined || isStopped)
        return allowed ?? false
      help = watchWhileOpen(take)
      return help.allowed
    }),
    async stop() {
      isStopped = true
      help?.stop()
      const { backgroundGeolocation } = await plugin
      await backgroundGeolocation.removeWatcher({ id: await watcher })
    },
  }
}
