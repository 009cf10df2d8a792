import process from 'node:process'
import { defineConfig, devices } from '@playwright/test'

// The phone and the servers tell the same time.
const timezoneId = 'Asia/Shanghai'
process.env.TZ = timezoneId

// Their screens are none that the app loads: it is built with them first.
const unloaded = /newcontroller.*\.spec|battery.firstScreens/

export default defineConfig({
  testDir: 'tests',
  outputDir: process.env.DIST ? `${process.env.DIST}-results` : 'test-results',
  fullyParallel: true,
  forbidOnly: !!process.env.CI,
  retries: process.env.CI ? 2 : 0,
  reporter: 'list',
  timeout: 30_000,
  expect: { timeout: 5_000 },
  projects: [
    { name: 'app', testIgnore: unloaded },
    { name: 'build', testMatch: /unloaded\.setup/ },
    { name: 'unloaded', testMatch: unloaded, dependencies: ['build'] },
  ],
  use: {
    ...devices['Pixel 5'],
    // Nobody counts the pixels, and fewer are drawn sooner.
    deviceScaleFactor: 1,
    locale: 'zh-CN',
    timezoneId,
    contextOptions: { reducedMotion: 'reduce' },
    launchOptions: {
      executablePath: process.env.BROWSER_PATH,
      args: ['--disable-gpu', '--no-first-run', '--disable-background-networking', '--use-fake-ui-for-media-stream'],
    },
  },
})
