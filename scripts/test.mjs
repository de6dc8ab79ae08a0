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
  'scripts/bundle',
  'scripts/exportWeb.ts',
  'scripts/finishPage.ts',
  'src',
]

/**
 * Every check is an npm script. Those with sources don't run again while these stay the same. The rounds
 * follow each other: tests that wait for real chains and browsers have the machine for themselves.
 */
const rounds = [
  [
    { script: 'lint' },
    { script: 'types' },
    { script: 'bundle:web', sources: appSources, result: 'dist' },
    {
      script: 'bundle:styleguide',
      sources: appSources,
      result: 'node_modules/.cache/styleguide',
    },
    { script: 'prebuild', sources: appSources, result: 'android' },
  ],
  [
    {
      script: 'unit',
      sources: [...appSources, 'jest.config.js', 'scripts', 'services', 'testing'],
    },
  ],
  [
    {
      script: 'e2e',
      sources: [...appSources, 'e2e', 'playwright.config.ts', 'scripts', 'services', 'testing'],
    },
  ],
  [
    {
      script: 'bundle:phones',
      sources: [...appSources, 'scripts/bundlePhones.ts'],
      result: 'node_modules/.cache/phones/ios',
    },
  ],
  [{ script: 'e2e:phones', sources: [...appSources, 'e2e', 'scripts', 'services', 'testing'] }],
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

await installPackages()
ensureChromium()
mkdirSync(cache, { recursive: true })

const outcomes = []
for (const round of rounds) {
  outcomes.push(...(await Promise.all(round.map(check))))
}
const passed = outcomes.filter(Boolean).length
const failed = outcomes.length - passed
console.info(`\nChecks: ${passed} passed, ${failed} failed`)
process.exit(failed ? 1 : 0)
