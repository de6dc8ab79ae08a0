import { type BrowserContext, test as base, expect, type Page } from '@playwright/test'
import type { StateOverrides } from 'testing/state'
import { fundWallet, newWallet, type TestWallet } from 'testing/wallet'
import { localSettings } from '../scripts/localSettings'
import { serveApp } from '../scripts/serveApp'
import { type Services, startServices } from '../services/start'
import { installWallet } from './storage'

export interface WalletOptions {
  /** Laid over the state that the onboarding leaves. */
  state?: StateOverrides
  /** False for a wallet that holds nothing. */
  funded?: boolean
}

export type OpenWallet = TestWallet & { page: Page }

interface TestFixtures {
  /** A funded wallet of this test alone, open in `page`. */
  wallet: OpenWallet
  /** The same, for a test that has options, or something to do before the app starts. */
  openWallet: (options?: WalletOptions) => Promise<OpenWallet>
  /** Somebody else's wallet, in a browser profile of its own. */
  openOtherWallet: (options?: WalletOptions) => Promise<OpenWallet>
}

interface WorkerFixtures {
  /** Chains and services of this worker alone: what a test does to them disturbs no other. */
  services: Services
  /** Where the app is served, with settings that lead to those services. */
  appUrl: string
}

/** The exported app in a real browser at phone size, each test with storage of its own. */
export const test = base.extend<TestFixtures, WorkerFixtures>({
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
  wallet: async ({ openWallet }, use) => use(await openWallet()),
  openWallet: async ({ page, services }, use) =>
    use((options) => openNewWallet(page, services, options)),
  openOtherWallet: async ({ browser, services }, use) => {
    const profiles: BrowserContext[] = []
    await use(async (options) => {
      const profile = await browser.newContext()
      profiles.push(profile)
      return openNewWallet(await profile.newPage(), services, options)
    })
    await Promise.all(profiles.map((profile) => profile.close()))
  },
})

async function openNewWallet(
  page: Page,
  services: Services,
  { state, funded = true }: WalletOptions = {}
): Promise<OpenWallet> {
  const wallet = await newWallet()
  await Promise.all([
    installWallet(page.context(), wallet, state),
    funded && fundWallet(services, wallet),
  ])
  await page.goto('/')
  return { ...wallet, page }
}

export { expect }
