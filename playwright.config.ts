import { availableParallelism } from 'node:os'
import { defineConfig } from '@playwright/test'
import { chromiumPath } from './scripts/chromium.mjs'
import setPatience from './scripts/setPatience'

// A browser can't tell compiling from waiting, as the unit tests can, so it gets more time.
setPatience(process.argv.slice(3), 20_000)

/** It has a test of more than a minute, which begins first: else the others' workers would wait for it at the end. */
const LONGEST = '**/e2e/walletConnect.test.ts'

export default defineConfig({
  testDir: 'e2e',
  projects: [
    { name: 'first', testMatch: LONGEST },
    { name: 'then', testMatch: '*.test.ts', testIgnore: [LONGEST, '**/e2e/phones/**'] },
  ],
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
    // To keep a copy of the whole app, as a browser does once for each release, takes a third of a test's time.
    serviceWorkers: 'block',
    permissions: ['clipboard-read', 'clipboard-write'],
    trace: 'on-first-retry',
    screenshot: 'only-on-failure',
    launchOptions: {
      executablePath: chromiumPath(),
      args: ['--disable-background-networking', '--disable-component-update', '--disable-sync'],
    },
  },
})
