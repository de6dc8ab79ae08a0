import { defineConfig } from '@playwright/test'
import { platforms } from './bundles'
import type { PhoneOptions } from './test'

/** For pictures the tests also run on a small phone with doubled texts, and on a tall one. */
const windows: Record<string, PhoneOptions['window']> = {
  '': undefined,
  ...(process.env.LOOK && {
    '-small': { width: 320, height: 568, fontScale: 2 },
    '-tall': { width: 430, height: 932 },
  }),
}

export default defineConfig<object, PhoneOptions>({
  testMatch: '*.test.ts',
  outputDir: '../../test-results/phones',
  fullyParallel: true,
  workers: process.env.CI ? 4 : 3,
  timeout: 180_000,
  // Longer than a busy machine needs: this is for what hangs.
  expect: { timeout: 30_000 },
  reporter: 'list',
  projects: platforms.flatMap((platform) =>
    Object.entries(windows).map(([size, window]) => ({
      name: platform + size,
      use: { platform, window },
    }))
  ),
})
