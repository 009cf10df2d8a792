import { fileURLToPath } from 'node:url'
import { VantResolver } from '@vant/auto-import-resolver'
import vue from '@vitejs/plugin-vue'
import components from 'unplugin-vue-components/vite'
import { defineConfig } from 'vite'

export default defineConfig({
  // One build serves every edition, each under a path of its own.
  base: './',
  resolve: {
    alias: [{ find: /^.*\/icon\/index\.css$/, replacement: fileURLToPath(new URL('src/ui/vantIcons.css', import.meta.url)) }],
  },
  plugins: [
    vue(),
    components({ dirs: ['src/ui'], resolvers: [VantResolver()], dts: 'src/components.d.ts' }),
  ],
  // While developing, a screen met for the first time brings no new bundle, which would reload the app.
  optimizeDeps: { entries: ['index.html', 'src/**/*.vue'], exclude: ['vant'] },
  build: { target: 'es2022', cssCodeSplit: true, modulePreload: { polyfill: false } },
})
