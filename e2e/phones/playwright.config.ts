import { availableParallelism } from 'node:os'
import { defineConfig } from '@playwright/test'
import setPatience from '../../scripts/setPatience'
import { platforms } from './bundles'
import type { PhoneOptions } from './test'

// After "playwright test --config e2e/phones".
setPatience(process.argv.slice(5), 20_000)

const LOOK = !!process.env.LOOK

const windows: Record<string, PhoneOptions['window']> = {
  '': undefined,
  '-small': { width: 320, height: 568, fontScale: 2 },
  '-tall': { width: 430, height: 932 },
}

/** With LOOK all tests run on all phones. Else the small ones have those for which size matters most. */
const SMALL = [
  'aboveKeyboard.test.ts',
  'amounts.test.ts',
  'fiatconnect.test.ts',
  'tour.test.ts',
  'wallet.test.ts',
]
const filesFor = (name: string) => {
  if (LOOK || platforms.some((platform) => platform === name)) return ['*.test.ts']
  return name.endsWith('-small') ? SMALL : []
}

export default defineConfig<object, PhoneOptions>({
  outputDir: '../../test-results/phones',
  fullyParallel: true,
  workers: availableParallelism(), // its engine, which is no browser, often waits
  timeout: 180_000,
  expect: { timeout: Number(process.env.PATIENCE) },
  reporter: 'list',
  projects: platforms
    .flatMap((platform) =>
      Object.entries(windows).map(([size, window]) => ({
        name: platform + size,
        testMatch: filesFor(platform + size),
        use: { platform, window },
      }))
    )
    .filter(({ testMatch }) => testMatch.length > 0),
})
