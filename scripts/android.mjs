// npm run android: creates or updates the Android project in android/.
import { spawnSync } from 'node:child_process'
import { cpSync, existsSync, readdirSync, readFileSync, rmSync, writeFileSync } from 'node:fs'
import process from 'node:process'
import '../public/settings.js'

function runOrExit(command, ...args) {
  const { status } = spawnSync(command, args, { stdio: 'inherit', shell: process.platform === 'win32' })
  if (status !== 0)
    process.exit(status ?? 1)
}

const editFile = (file, edit) => writeFileSync(file, edit(readFileSync(file, 'utf8')))

/** For changes that no release may lack: stops if the file contains neither the old text nor the new one, as after an update of a library. */
function replaceOrExit(file, old, replacement) {
  editFile(file, (text) => {
    if (text.includes(old) || text.includes(replacement))
      return text.replace(old, replacement)
    console.error(`Not ready for a release: in ${file}, scripts/android.mjs can't replace ${old} with ${replacement}`)
    process.exit(1)
  })
}

/** Adds the lines that a file does not have yet, before its closing tag. */
function addMissingLines(file, closing, lines) {
  editFile(file, (text) => {
    const missing = lines.filter(line => !text.includes(line)).map(line => `    ${line}\n`)
    return text.replace(closing, missing.join('') + closing)
  })
}

// The plugins bring the permissions for positions and for the service that tracks a locked phone.
const permissions = [
  '<uses-permission android:name="android.permission.CAMERA" />',
  // Without it the web view never knows that it is offline.
  '<uses-permission android:name="android.permission.ACCESS_NETWORK_STATE" />',
  '<uses-permission android:name="android.permission.ACCESS_LOCATION_EXTRA_COMMANDS" />',
  '<uses-feature android:name="android.hardware.camera" android:required="false" />',
  // Without it only the phone's own camera app can be found.
  '<queries><intent><action android:name="android.media.action.IMAGE_CAPTURE" /></intent></queries>',
]

const texts = [
  '<string name="capacitor_background_geolocation_notification_channel_name">运输轨迹</string>',
  '<string name="capacitor_background_geolocation_notification_icon">drawable/ic_tracking</string>',
]

/** The first keeps the keyboard from covering the fields from Android 15 on, the others keep the status bar readable. */
const themeItems = [
  '<item name="android:windowOptOutEdgeToEdgeEnforcement">true</item>',
  '<item name="android:windowLightStatusBar">true</item>',
  '<item name="android:statusBarColor">#f3f7f5</item>',
]

const app = 'android/app/src/main'
const webViewSource = 'node_modules/@capacitor/android/capacitor/src/main/java/com/getcapacitor/BridgeWebChromeClient.java'
const trackingPlugin = 'node_modules/@capgo/background-geolocation/android/src/main'
const trackingService = `${trackingPlugin}/java/com/capgo/capacitor_background_geolocation/BackgroundGeolocationService.java`

const isNew = !existsSync('android')
runOrExit('npx', 'cap', isNew ? 'add' : 'sync', 'android')
addMissingLines(`${app}/AndroidManifest.xml`, '</manifest>', permissions)
addMissingLines(`${app}/res/values/strings.xml`, '</resources>', texts)
// Replaces Capacitor's icons with the app's own, but only in a new project: later they may have been changed there.
if (isNew) {
  readdirSync(`${app}/res`, { recursive: true }).filter(file => file.endsWith('.png')).forEach(file => rmSync(`${app}/res/${file}`))
  cpSync('scripts/res', `${app}/res`, { recursive: true })
}
editFile(`${app}/res/values/styles.xml`, styles => styles.replace(
  /(<style name="AppTheme\.NoActionBar[^>]*>)([\s\S]*?)(<\/style>)/g,
  (_, start, items, end) => start + items + themeItems.filter(item => !items.includes(item)).map(item => `    ${item}\n    `).join('') + end,
))
// A backup would hold the sign-in.
replaceOrExit(`${app}/AndroidManifest.xml`, 'allowBackup="true"', 'allowBackup="false"')
// Up to Android 10 another app could lay its own sign-in over this one's.
replaceOrExit(`${app}/AndroidManifest.xml`, '"singleTask"\n', '"singleTask" android:taskAffinity=""\n')
editFile(`${app}/AndroidManifest.xml`, manifest => manifest
  // Keeps a change of the display size from restarting the app, which would lose a form.
  .replace('uiMode|navigation"', 'uiMode|navigation|density"')
  // Needed to upload the largest documents.
  .replace(/<application\n(?!\s+android:largeHeap)/, '<application\n        android:largeHeap="true"\n'))
// Phones and stores only accept an update with a higher version code, even if it goes back to an earlier version.
editFile('android/app/build.gradle', gradle => gradle
  .replace(/versionCode (\d+)/, (_, last) => `versionCode ${Math.max(Number(last) + 1, Math.floor(Date.now() / 60_000))}`)
  .replace(/versionName ".*"/, `versionName "${globalThis.serverInfo.vname}"`))
// The tracker needs Android 7.
editFile('android/variables.gradle', versions => versions.replace(/minSdkVersion = \d+/, 'minSdkVersion = 24'))
// Keeps photos taken for an upload in the cache: elsewhere they would never be deleted, and other apps could read them.
replaceOrExit(webViewSource, 'getExternalFilesDir(Environment.DIRECTORY_PICTURES)', 'getCacheDir()')
// Up to Android 10, a plain lambda lacks the callback for positions being switched off, and the app would crash.
replaceOrExit(trackingService, 'locationCallback = (location) ->', 'locationCallback = (androidx.core.location.LocationListenerCompat) (location) ->')
// Other apps could end a driver's tracking.
replaceOrExit(`${trackingPlugin}/AndroidManifest.xml`, 'exported="true"', 'exported="false"')
