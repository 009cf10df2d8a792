import { test } from '@playwright/test'
import { build } from 'vite'
import { unloadedDist } from './unloaded'

test('the app is built for tests, with the screens that it normally doesn\'t load', async () => {
  test.setTimeout(120_000)
  await build({
    logLevel: 'warn',
    build: { outDir: unloadedDist, emptyOutDir: true, minify: false, reportCompressedSize: false },
    plugins: [{
      name: 'unloaded-screens',
      transformIndexHtml: { order: 'pre', handler: html => html.replace('/src/main.ts', '/tests/unloadedMain.ts') },
    }],
  })
})
