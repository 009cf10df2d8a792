// node scripts/android.mjs: builds the app and puts it into an Android project in android/, made when it is not there yet.
import { spawnSync } from 'node:child_process'
import { existsSync, readFileSync, writeFileSync } from 'node:fs'
import process from 'node:process'

function must(command, ...args) {
  const { status } = spawnSync(command, args, { stdio: 'inherit', shell: process.platform === 'win32' })
  if (status !== 0)
    process.exit(status ?? 1)
}

/** Adds the lines that a file does not have yet, before its closing tag. */
function complete(file, closing, lines) {
  const text = readFileSync(file, 'utf8')
  const missing = lines.filter(line => !text.includes(line)).map(line => `    ${line}\n`)
  writeFileSync(file, text.replace(closing, missing.join('') + closing))
}

// The plugins bring the permissions for positions and for the service that tracks a locked phone.
const permissions = [
  '<uses-permission android:name="android.permission.CAMERA" />',
  '<uses-permission android:name="android.permission.ACCESS_LOCATION_EXTRA_COMMANDS" />',
  '<uses-feature android:name="android.hardware.camera" android:required="false" />',
]

const texts = [
  '<string name="capacitor_background_geolocation_notification_channel_name">运输轨迹</string>',
]

must('npx', 'vite', 'build', '--logLevel', 'warn')
must('npx', 'cap', existsSync('android') ? 'sync' : 'add', 'android')
complete('android/app/src/main/AndroidManifest.xml', '</manifest>', permissions)
complete('android/app/src/main/res/values/strings.xml', '</resources>', texts)
