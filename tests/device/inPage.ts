import type { App } from '../app'
import { build } from 'vite'

declare global {
  const device: typeof import('./device')
}

let script: Promise<string> | undefined

/** Puts the phone layer into the page as `device`, for tests that call it without the screens that use it. */
export async function addDevice({ page }: App) {
  script ??= bundle('tests/device/device.ts', 'device')
  await page.addScriptTag({ content: await script })
}

/** Whether the phone is recording a track. */
export async function isTracked(app: App) {
  if (!await app.page.evaluate(() => 'device' in window))
    await addDevice(app)
  return app.page.evaluate(() => device.isTracking())
}

async function bundle(entry: string, name: string) {
  const result = await build({
    configFile: false,
    logLevel: 'error',
    define: { 'process.env.NODE_ENV': '"production"' },
    build: { write: false, lib: { entry, formats: ['iife'], name } },
  })
  return [result].flat().flatMap(part => 'output' in part ? part.output : []).map(file => 'code' in file ? file.code : '').join('\n')
}
