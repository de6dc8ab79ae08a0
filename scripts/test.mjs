import { ensureChromium } from './chromium.mjs'
import { installPackages } from './install.mjs'
import { appSources, runChanged, webBundle } from './runChanged.mjs'

/**
 * Every check is an npm script. Those with sources don't run again while these stay the same. The rounds
 * follow each other: tests in real browsers have the machine for themselves.
 */
const rounds = [
  [
    { script: 'lint' },
    { script: 'unused' },
    webBundle,
    { script: 'prebuild', sources: appSources, result: 'android' },
  ],
  [
    { script: 'types' }, // on a single core, for a minute
    {
      script: 'unit',
      sources: [...appSources, 'jest.config.js', 'scripts', 'services', 'testing'],
    },
    // These fill the cores that the unit tests leave. The guide takes over what the page's bundle has compiled.
    {
      script: 'bundle:styleguide',
      sources: [...appSources, 'styleguide'],
      result: 'node_modules/.cache/styleguide',
    },
    {
      script: 'bundle:phones',
      sources: [...appSources, 'scripts/bundlePhones.ts'],
      result: 'node_modules/.cache/phones/ios',
    },
  ],
  [
    {
      script: 'e2e',
      sources: [...appSources, 'e2e', 'playwright.config.ts', 'scripts', 'services', 'testing'],
    },
  ],
  [{ script: 'e2e:phones', sources: [...appSources, 'e2e', 'scripts', 'services', 'testing'] }],
]

async function check(task) {
  const started = Date.now()
  const { passed, output, isUnchanged } = await runChanged(task)
  const time = isUnchanged ? 'unchanged' : `${Math.round((Date.now() - started) / 1000)} s`
  console.info(`${passed ? '✓' : '✗'} ${task.script} (${time})`)
  if (!passed) console.info(output)
  return passed
}

await installPackages()
ensureChromium()

const outcomes = []
for (const round of rounds) {
  outcomes.push(...(await Promise.all(round.map(check))))
}
const passed = outcomes.filter(Boolean).length
const failed = outcomes.length - passed
console.info(`\nChecks: ${passed} passed, ${failed} failed`)
process.exit(failed ? 1 : 0)
