import { existsSync } from 'node:fs'
import { delimiter, join } from 'node:path'
import process from 'node:process'

// The headless one comes first: it needs half the time.
const names = ['chromium-headless-shell', 'chromium', 'chromium-browser', 'google-chrome', 'google-chrome-stable', 'microsoft-edge', 'chrome.exe', 'msedge.exe']
const usualPlaces = [
  '/Applications/Google Chrome.app/Contents/MacOS/Google Chrome',
  '/Applications/Microsoft Edge.app/Contents/MacOS/Microsoft Edge',
  'C:\\Program Files\\Google\\Chrome\\Application\\chrome.exe',
  'C:\\Program Files (x86)\\Microsoft\\Edge\\Application\\msedge.exe',
]

async function installedBrowser() {
  const { chromium } = await import('@playwright/test')
  const onPath = (process.env.PATH ?? '').split(delimiter).flatMap(folder => names.map(name => join(folder, name)))
  return [process.env.BROWSER_PATH, ...onPath, chromium.executablePath(), ...usualPlaces].find(path => path && existsSync(path))
}

function installPackage(name) {
  return run => process.getuid?.() === 0 && existsSync('/usr/bin/apt-get')
    && !run('sh', ['-c', `apt-get update -qq && apt-get install -y -qq ${name} fonts-noto-cjk > /dev/null`])
}

const installs = [
  installPackage('chromium-headless-shell'),
  installPackage('chromium'),
  run => !run('npx', ['playwright', 'install', 'chromium']),
]

/** The browser that the tests use: one that is on the machine, else one that can be installed. */
export async function findBrowser(run) {
  let path = await installedBrowser()
  for (const install of installs) {
    if (!path && install(run))
      path = await installedBrowser()
  }
  if (!path) {
    console.error('\nThe tests need Chromium, and it could neither be found nor installed.\nInstall it, or set BROWSER_PATH to a Chromium or Chrome, and run "npm test" again.\n')
    process.exit(1)
  }
  return path
}
