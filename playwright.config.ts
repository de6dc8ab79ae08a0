import { availableParallelism } from 'node:os'
import { defineConfig } from '@playwright/test'
import { chromiumPath } from './scripts/chromium.mjs'

// ms to wait for what doesn't come. Whoever names a file wants to know soon; all files together make any
// machine slow. The workers read this, too, and know no names.
const isForFiles = process.argv.slice(3).some((argument) => /^[^-\d]/.test(argument))
process.env.PATIENCE ??= isForFiles ? '20000' : '60000'

export default defineConfig({
  testDir: 'e2e',
  testMatch: '*.test.ts',
  testIgnore: '**/e2e/phones/**',
  outputDir: 'test-results',
  fullyParallel: true,
  // Each has a browser and six chains. Cores that this process may not use don't count.
  workers: Math.max(1, Math.floor(availableParallelism() * 0.75)),
  // A trace slows a test down, so a failure is run again to get one. It stays a failure.
  retries: 1,
  failOnFlakyTests: true,
  // Only a test that hangs takes so long, also on a slow machine.
  timeout: 300_000,
  expect: { timeout: Number(process.env.PATIENCE) },
  reporter: 'list',
  use: {
    viewport: { width: 390, height: 844 },
    locale: 'en-US',
    permissions: ['clipboard-read', 'clipboard-write'],
    trace: 'on-first-retry',
    screenshot: 'only-on-failure',
    launchOptions: {
      executablePath: chromiumPath(),
      args: ['--disable-background-networking', '--disable-component-update', '--disable-sync'],
    },
  },
})
