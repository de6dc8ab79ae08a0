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
import { ensureChromium } from './chromium.mjs'
import { installPackages } from './install.mjs'

const cache = 'node_modules/.cache/checks'

/** What the bundles and the native projects are made of. */
const appSources = [
  'app.config.ts',
  'babel.config.js',
  'config',
  'index.ts',
  'metro.config.js',
  'package-lock.json',
  'public',
  'scripts/exportWeb.ts',
  'scripts/finishPage.ts',
  'src',
]

/** Every check is an npm script. Those with sources don't run again while these stay the same. */
const checks = [
  { script: 'lint' },
  { script: 'types' },
  { script: 'unit' },
  { script: 'bundle:web', sources: appSources, result: 'dist' },
  {
    script: 'bundle:styleguide',
    after: 'bundle:web',
    sources: appSources,
    result: 'node_modules/.cache/styleguide',
  },
  { script: 'e2e', after: 'bundle:styleguide' },
  { script: 'bundle:phones', sources: appSources },
  { script: 'prebuild', sources: appSources, result: 'android' },
]

function hashOf(paths) {
  const hash = createHash('sha256')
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

async function check({ script, sources, result }) {
  const stamp = `${cache}/${script.replace(':', '-')}`
  const hash = sources && hashOf(sources)
  const isUnchanged =
    hash &&
    existsSync(stamp) &&
    readFileSync(stamp, 'utf8') === hash &&
    (!result || existsSync(result))
  const started = Date.now()
  if (!isUnchanged) rmSync(stamp, { force: true })
  const { passed, output } = isUnchanged ? { passed: true } : await run(script)
  if (passed && hash) writeFileSync(stamp, hash)
  const time = isUnchanged ? 'unchanged' : `${Math.round((Date.now() - started) / 1000)} s`
  console.info(`${passed ? '✓' : '✗'} ${script} (${time})`)
  if (!passed) console.info(output)
  return passed
}

installPackages()
ensureChromium()
mkdirSync(cache, { recursive: true })

const outcomes = new Map()
for (const each of checks) {
  const before = outcomes.get(each.after) ?? Promise.resolve(true)
  outcomes.set(
    each.script,
    before.then((ready) => ready && check(each))
  )
}
const passed = (await Promise.all(outcomes.values())).filter(Boolean).length
const failed = checks.length - passed
console.info(`\nChecks: ${passed} passed, ${failed} failed`)
process.exit(failed ? 1 : 0)
