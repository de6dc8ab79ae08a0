import { defineConfig } from '@playwright/test'
import { platforms } from './bundles'

export default defineConfig({
  testMatch: '*.test.ts',
  outputDir: '../../test-results/phones',
  fullyParallel: true,
  workers: process.env.CI ? 4 : 3,
  timeout: 180_000,
  // Longer than a busy machine needs: this is for what hangs.
  expect: { timeout: 30_000 },
  reporter: 'list',
  projects: platforms.map((name) => ({ name })),
})
