import { fileURLToPath } from 'node:url'
import { VantResolver } from '@vant/auto-import-resolver'
import vue from '@vitejs/plugin-vue'
import components from 'unplugin-vue-components/vite'
import { defineConfig } from 'vite'

export default defineConfig({
  // One build serves every edition, each under a path of its own.
  base: './',
  // Neither our components nor the library's are written with options.
  define: { __VUE_OPTIONS_API__: false },
  resolve: {
    alias: [{ find: /^.*\/icon\/index\.css$/, replacement: fileURLToPath(new URL('src/ui/page/vantIcons.css', import.meta.url)) }],
  },
  plugins: [
    vue(),
    components({ dirs: ['src/ui'], resolvers: [VantResolver()], dts: 'src/components.d.ts' }),
  ],
  // While developing, a screen met for the first time brings no new bundle, which would reload the app.
  optimizeDeps: { entries: ['index.html', 'src/**/*.vue'], exclude: ['vant'] },
  build: {
    target: ['chrome85', 'safari15'],
    modulePreload: { polyfill: false },
    // The charts are large, and come with the first of them.
    chunkSizeWarningLimit: 700,
    rolldownOptions: {
      output: {
        codeSplitting: {
          groups: [
            // What every start needs comes as one file.
            { name: 'start', tags: ['$initial'], priority: 2 },
            // What most screens are made of comes at once, so that a screen costs one small file.
            { name: 'screens', test: /node_modules|src[\\/](?:ui|records)[\\/]/, priority: 1, minShareCount: 4 },
            { name: 'icons', test: /@lucide/, minShareCount: 2 },
          ],
        },
      },
    },
  },
})
