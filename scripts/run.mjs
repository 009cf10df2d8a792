// npm start, dev, test, bench, build and android: each first makes sure that all it needs is there.
import { spawnSync } from 'node:child_process'
import { existsSync, readdirSync, statSync } from 'node:fs'
import { join } from 'node:path'
import process from 'node:process'

const [task, ...rest] = process.argv.slice(2)
const windows = process.platform === 'win32'

function run(command, args, options = {}) {
  const { status } = spawnSync(command, args, { stdio: 'inherit', shell: windows, ...options })
  return status ?? 1
}

function runOrExit(...call) {
  const status = run(...call)
  if (status)
    process.exit(status)
}

const modifiedAt = path => existsSync(path) ? statSync(path).mtimeMs : 0

function lastChange(path) {
  if (!existsSync(path) || !statSync(path).isDirectory())
    return modifiedAt(path)
  return Math.max(0, ...readdirSync(path).map(name => lastChange(join(path, name))))
}

function installLibraries() {
  if (modifiedAt('node_modules/.package-lock.json') < modifiedAt('package-lock.json') || !existsSync('node_modules/.bin'))
    runOrExit('npm', ['ci', '--no-audit', '--no-fund'])
}

function build() {
  const sources = ['src', 'public', 'index.html', 'vite.config.ts', 'package-lock.json']
  if (modifiedAt('dist/index.html') <= Math.max(...sources.map(lastChange)))
    runOrExit('npx', ['vite', 'build', '--logLevel', 'warn'])
}

/** Runs a file in this process, so that ending it ends everything. */
async function runHere(file) {
  const { register } = await import('tsx/esm/api')
  register()
  await import(file)
}

async function withBrowser() {
  const { findBrowser } = await import('./browser.mjs')
  process.env.BROWSER_PATH = await findBrowser(run)
}

const tasks = {
  // A release is always built anew: restored settings may have an old file date.
  build: () => runOrExit('npx', ['vite', 'build', '--logLevel', 'warn', ...rest]),
  async android() {
    tasks.build()
    await import('./android.mjs')
  },
  async start() {
    build()
    await runHere('../server/index.ts')
  },
  dev() {
    runOrExit('node', ['--watch-path=server', '--watch-path=src/records', '--import', 'tsx', 'server/index.ts', '--dev'])
  },
  async test() {
    build()
    await withBrowser()
    runOrExit('npx', ['playwright', 'test', ...rest])
  },
  async bench() {
    build()
    await withBrowser()
    await runHere('./bench.ts')
  },
}

installLibraries()
await tasks[task]()
