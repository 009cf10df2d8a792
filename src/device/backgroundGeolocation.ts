import type { PermissionState } from '@capacitor/core'
import type { BackgroundGeolocationPlugin } from '@capgo/background-geolocation'
import { registerPlugin } from '@capacitor/core'

/** Every plugin of a phone also tells and asks for its permissions. */
interface Permissions {
  checkPermissions: () => Promise<Record<'location' | 'notification', PermissionState>>
  requestPermissions: Permissions['checkPermissions']
}

export const backgroundGeolocation = registerPlugin<BackgroundGeolocationPlugin & Permissions>('BackgroundGeolocation')
