import process from 'node:process'
import { defineConfig, devices } from '@playwright/test'

// The browser and the stand-in server use the same time zone.
const timezoneId = 'Asia/Shanghai'
process.env.TZ = timezoneId

// Tests of screens that the app doesn't load. They need a separate build that includes these screens.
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
    // Fewer pixels are drawn faster, and no test depends on them.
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
