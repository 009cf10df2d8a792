import type { PermissionState } from '@capacitor/core'
import type { BackgroundGeolocationPlugin } from '@capgo/background-geolocation'
import { registerPlugin } from '@capacitor/core'

/** Every native plugin has these methods, but this one's types lack them. */
interface Permissions {
  checkPermissions: () => Promise<Record<'location' | 'notification', PermissionState>>
  requestPermissions: Permissions['checkPermissions']
}

export const backgroundGeolocation = registerPlugin<BackgroundGeolocationPlugin & Permissions>('BackgroundGeolocation')
