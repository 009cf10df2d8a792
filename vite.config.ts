import type { Plugin } from 'vite'
import { fileURLToPath } from 'node:url'
import { VantResolver } from '@vant/auto-import-resolver'
import vue from '@vitejs/plugin-vue'
import components from 'unplugin-vue-components/vite'
import { defineConfig } from 'vite'

/** Each `import()` loads its files with the app's own function instead of Vite's. */
const importWithFiles: Plugin = {
  name: 'import-with-files',
  enforce: 'pre',
  load: id => id === '\0vite/preload-helper.js' ? `export { importWithFiles as __vitePreload } from '/src/shell/importWithFiles'` : undefined,
}

export default defineConfig({
  // One build serves every edition, each under a path of its own.
  base: './',
  // Neither the app's components nor the library's use the Options API.
  define: { __VUE_OPTIONS_API__: false },
  resolve: {
    alias: [{ find: /^.*\/icon\/index\.css$/, replacement: fileURLToPath(new URL('src/ui/page/vantIcons.css', import.meta.url)) }],
  },
  plugins: [
    importWithFiles,
    vue(),
    components({ dirs: ['src/ui'], resolvers: [VantResolver()], dts: 'src/components.d.ts' }),
  ],
  // Finds the dependencies of all screens when the dev server starts: one that is found later would reload the app.
  optimizeDeps: { entries: ['index.html', 'src/**/*.vue'], exclude: ['vant'] },
  build: {
    target: ['chrome85', 'safari15'],
    // Names the imported file itself, too, which Vite leaves out if it needs no others.
    modulePreload: { polyfill: false, resolveDependencies: (file, others, { hostType }) => hostType === 'js' ? [...new Set([file, ...others])] : others },
    // The chart library is large, but only loaded with the first chart.
    chunkSizeWarningLimit: 700,
    rolldownOptions: {
      output: {
        codeSplitting: {
          groups: [
            // One file for everything that is needed at the start.
            { name: 'start', tags: ['$initial'], priority: 2 },
            // One file for the code that many screens share, so that opening a screen only loads a small one.
            { name: 'screens', test: /node_modules|src[\\/](?:ui|records)[\\/]/, priority: 1, minShareCount: 4 },
            { name: 'icons', test: /@lucide/, minShareCount: 2 },
          ],
        },
      },
    },
  },
})
