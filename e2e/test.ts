import { type BrowserContext, test as base, expect, type Page } from '@playwright/test'
import type { StateOverrides } from 'testing/state'
import { fundWallet, newWallet, type TestWallet } from 'testing/wallet'
import { localSettings } from '../scripts/localSettings'
import { serveApp } from '../scripts/serveApp'
import { type Services, startServices } from '../services/start'
import { Inspector } from './Inspector'
import { Secrets } from './Secrets'
import { installWallet } from './storage'

export interface WalletOptions {
  /** Laid over the state that the onboarding leaves. */
  state?: StateOverrides
  /** False for a wallet that holds nothing. */
  funded?: boolean
}

export type OpenWallet = TestWallet & { page: Page }

interface TestFixtures {
  /** Knows the secrets of the wallets below; a test adds its own. One that leaks fails the test. */
  secrets: Secrets
  /** A funded wallet of this test alone, open in `page`. */
  wallet: OpenWallet
  /** The same, for a test that has options, or something to do before the app starts. */
  openWallet: (options?: WalletOptions) => Promise<OpenWallet>
  /** Somebody else's wallet, in a browser profile of its own. */
  openOtherWallet: (options?: WalletOptions) => Promise<OpenWallet>
}

interface WorkerFixtures {
  inspector: Inspector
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
  inspector: [({ browser }, use) => use(new Inspector(browser)), { scope: 'worker' }],
  page: [
    async ({ page, inspector }, use) => {
      await inspector.follow(page)
      await use(page)
      await inspector.copy(page)
      expect(await inspector.violations()).toEqual([])
    },
    { scope: 'test', timeout: 120_000 },
  ],
  // This fixture asks for `page` so as to end before that is closed.
  secrets: async ({ page, appUrl }, use) => {
    const secrets = new Secrets(appUrl)
    secrets.watch(page.context())
    await use(secrets)
    expect(await secrets.leaks()).toEqual([])
  },
  wallet: async ({ openWallet }, use) => use(await openWallet()),
  openWallet: async ({ page, services, secrets }, use) =>
    use((options) => openNewWallet(page, services, secrets, options)),
  openOtherWallet: async ({ browser, services, secrets, inspector }, use) => {
    const profiles: BrowserContext[] = []
    await use(async (options) => {
      const profile = await browser.newContext()
      profiles.push(profile)
      secrets.watch(profile)
      const page = await profile.newPage()
      await inspector.follow(page)
      return openNewWallet(page, services, secrets, options)
    })
    const leaks = await secrets.leaks()
    await Promise.all(profiles.map((profile) => profile.close()))
    expect(leaks).toEqual([])
  },
})

async function openNewWallet(
  page: Page,
  services: Services,
  secrets: Secrets,
  { state, funded = true }: WalletOptions = {}
): Promise<OpenWallet> {
  const wallet = await newWallet()
  secrets.keepWallet(wallet)
  await Promise.all([
    installWallet(page.context(), wallet, state),
    funded && fundWallet(services, wallet),
  ])
  await page.goto('/')
  return { ...wallet, page }
}

export { expect }
