import { spawn } from 'node:child_process'
import { createHash } from 'node:crypto'
import {
  existsSync,
  mkdirSync,
  readdirSync,
  readFileSync,
  rmSync,
  statSync,
  writeFileSync,
} from 'node:fs'

const cache = 'node_modules/.cache/checks'

/** What the bundles and the native projects are made of. */
export const appSources = [
  'app.config.ts',
  'babel.config.js',
  'config',
  'index.ts',
  'metro.config.js',
  'package-lock.json',
  'patches',
  'public',
  'scripts/bundle',
  'scripts/exportWeb.ts',
  'scripts/finishPage.ts',
  'scripts/tableAssets.js',
  'src',
]

export const webBundle = { script: 'bundle:web', sources: appSources, result: 'dist' }

function hashOf(paths) {
  const hash = createHash('sha256')
    .update(process.env.CONFIG || 'local')
    .update(process.env.PLAIN_BUNDLE || '')
  const add = (path) => {
    if (!existsSync(path)) return
    if (statSync(path).isDirectory()) {
      for (const name of readdirSync(path).sort()) add(`${path}/${name}`)
    } else {
      hash.update(path).update(readFileSync(path))
    }
  }
  paths.forEach(add)
  return hash.digest('hex')
}

const run = (script) =>
  new Promise((resolve) => {
    let output = ''
    const child = spawn('npm', ['run', '--silent', script], {
      stdio: ['ignore', 'pipe', 'pipe'],
      shell: process.platform === 'win32',
    })
    child.stdout.on('data', (text) => (output += text))
    child.stderr.on('data', (text) => (output += text))
    child.on('exit', (code) => resolve({ passed: code === 0, output }))
  })

/** Runs an npm script, unless it has passed with the same sources and its result is still there. */
export async function runChanged({ script, sources, result }, onRun) {
  // Inside the result, so that it goes when somebody builds that anew by hand.
  const stamp = result ? `${result}/.sources` : `${cache}/${script.replace(':', '-')}`
  const hash = sources && hashOf(sources)
  if (hash && existsSync(stamp) && readFileSync(stamp, 'utf8') === hash) {
    return { passed: true, isUnchanged: true }
  }
  rmSync(stamp, { force: true })
  onRun?.()
  const outcome = await run(script)
  if (outcome.passed && hash) {
    mkdirSync(cache, { recursive: true })
    writeFileSync(stamp, hash)
  }
  return outcome
}
