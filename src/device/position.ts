import { isNativeApp } from '../shell/isNativeApp'

export interface Coordinates {
  longitude: number
  latitude: number
}

export interface Position extends Coordinates {
  /** Radius in metres within which the phone probably is. */
  accuracy: number
  /** Metres a second; null where the phone can't tell. */
  speed: number | null
  /** Milliseconds since 1970. */
  time: number
}

const timeoutCode = 3
/** Names for the geolocation error codes, the same as those of other browser errors. */
const errorNames: Record<number, string> = { 1: 'NotAllowedError', [timeoutCode]: 'TimeoutError' }

/** Where the phone is. Rejects with a message for the user; `showDeviceError` shows it or leads to the settings. */
export function currentPosition({ timeout = 10_000, maximumAge = 10_000 } = {}): Promise<Coordinates & Pick<Position, 'accuracy'>> {
  return new Promise((resolve, reject) => {
    if (!navigator.geolocation)
      return reject(new Error('不支持该定位方法'))
    navigator.geolocation.getCurrentPosition(
      ({ coords: { longitude, latitude, accuracy } }) => resolve({ longitude, latitude, accuracy }),
      ({ code }) => reject(Object.assign(
        new Error(code === timeoutCode ? '暂时无法获取位置，请稍后重试' : '请开启手机的定位功能！'),
        { name: errorNames[code] ?? 'Error' },
      )),
      { enableHighAccuracy: true, timeout, maximumAge },
    )
  })
}

/** Opens the phone's settings, where the user can grant permissions that they refused before. */
export async function openSettings() {
  if (isNativeApp())
    await (await import('./backgroundGeolocation')).backgroundGeolocation.openSettings()
}
