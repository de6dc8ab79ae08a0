import { test as base, expect } from '@playwright/test'
import { localSettings } from '../scripts/localSettings'
import { serveApp } from '../scripts/serveApp'
import { type Services, startServices } from '../services/start'

interface WorkerFixtures {
  /** Chains and services of this worker alone: what a test does to them disturbs no other. */
  services: Services
  /** Where the app is served, with settings that lead to those services. */
  appUrl: string
}

/** The exported app in a real browser at phone size, each test with storage of its own. */
export const test = base.extend<object, WorkerFixtures>({
  services: [
    // biome-ignore lint/correctness/noEmptyPattern: the runner wants a pattern here
    async ({}, use) => {
      const services = await startServices({ port: 0, blockTime: 200 })
      await use(services)
      await services.stop()
    },
    { scope: 'worker', timeout: 60_000 },
  ],
  appUrl: [
    async ({ services }, use) => {
      const server = await serveApp('dist', localSettings(services.urls.base))
      await use(server.url)
      await server.stop()
    },
    { scope: 'worker' },
  ],
  baseURL: async ({ appUrl }, use) => use(appUrl),
})

export { expect }
