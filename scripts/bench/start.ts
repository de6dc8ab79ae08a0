import { expect } from '@playwright/test'
import { type BrowserContext, chromium } from 'playwright-core'
import { fundWallet, newWallet } from 'testing/wallet'
import { installWallet } from '../../e2e/storage'
import { type Services, startServices } from '../../services/start'
import { chromiumPath } from '../chromium.mjs'
import { exportWeb } from '../exportWeb'
import { localSettings } from '../localSettings'
import { serveApp } from '../serveApp'
import { figure, median, tellLimited } from './measure'

const ROUNDS = Number(process.env.ROUNDS ?? 11)
const viewport = { width: 390, height: 844 }

/** A page, and the element that tells that it is ready. */
interface App {
  url: string
  ready: string
}

/** ms until the app is ready and until the page's own welcome screen shows, and gzipped KB of script. */
type Visit = Record<'ready' | 'shown' | 'script', number>

async function visit(profile: BrowserContext, { url, ready }: App, slowdown = 1): Promise<Visit> {
  const page = await profile.newPage()
  const session = await profile.newCDPSession(page)
  // Only one process is slowed down, and the browser takes another on its way to a site that keeps its window
  // to itself. So the visit begins on that site.
  await page.goto(`${url}/icon.svg`)
  await session.send('Emulation.setCPUThrottlingRate', { rate: slowdown })
  await page.addInitScript((selector) => {
    new MutationObserver((_, observer) => {
      const isReady = document.querySelector(`#root :is(${selector})`)
      if (isReady || document.getElementById('welcome')) {
        requestAnimationFrame(() => performance.mark('shown'))
      }
      if (isReady) {
        requestAnimationFrame(() => performance.mark('ready'))
        observer.disconnect()
      }
    }).observe(document, { childList: true, subtree: true })
  }, ready)
  await page.goto(url)
  await page.waitForFunction(() => performance.getEntriesByName('ready').length > 0)
  const result = await page.evaluate(() => {
    const [shown, ready] = ['shown', 'ready'].map(
      (name) => performance.getEntriesByName(name)[0]!.startTime
    )
    const bytes = (performance.getEntriesByType('resource') as PerformanceResourceTiming[])
      .filter(({ name, startTime }) => name.endsWith('.js') && startTime < ready!)
      .reduce((sum, { encodedBodySize }) => sum + encodedBodySize, 0)
    return { shown: shown!, ready: ready!, script: bytes / 1000 }
  })
  await page.close()
  return result
}

/** The medians of two kinds of visits that take turns, so that a busy machine slows both down. */
async function compare(warmUps: number, ...kinds: (() => Promise<Visit>)[]) {
  const visits = kinds.map((): Visit[] => [])
  for (let round = -warmUps; round < ROUNDS; round++) {
    for (const [index, kind] of kinds.entries()) {
      const result = await kind()
      if (round >= 0) visits[index]!.push(result)
    }
  }
  const medians = (all: Visit[]) => (what: keyof Visit) => median(all.map((each) => each[what]))
  return [medians(visits[0]!), medians(visits[1]!)] as const
}

async function benchFirstVisit(url: string, floorApp: App) {
  const browser = await chromium.launch({ executablePath: chromiumPath() })
  const firstVisit = (app: App) => async () => {
    const profile = await browser.newContext({ viewport })
    return visit(profile, app).finally(() => profile.close())
  }
  const app = { url, ready: '[data-testid=CreateAccountButton]' }
  const [ours, floor] = await compare(1, firstVisit(app), firstVisit(floorApp))
  await browser.close()

  console.info(
    figure('First screen of a first visit, against the floor', ours('shown'), floor('ready'))
  )
  tellLimited(
    figure('Ready for taps on a first visit, against the floor', ours('ready'), floor('ready')),
    ours('ready') / floor('ready'),
    2.55
  )
  tellLimited(`Script until then: ${ours('script').toFixed(0)} KB gzipped`, ours('script'), 850)
}

async function benchReturn(url: string, floorApp: App, services: Services) {
  // On disk, as a user's is: only there a browser keeps what it has compiled.
  const profile = await chromium.launchPersistentContext('', {
    executablePath: chromiumPath(),
    baseURL: url,
    viewport,
  })
  // tsx wraps the functions that are sent to the page in a helper of its own.
  await profile.addInitScript('globalThis.__name = (named) => named')
  const wallet = await newWallet()
  await Promise.all([installWallet(profile, wallet), fundWallet(services, wallet)])
  const page = await profile.newPage()
  await page.goto(url)
  await expect
    .poll(() => page.evaluate(() => !!navigator.serviceWorker.controller), { timeout: 60_000 })
    .toBe(true)
  await page.close()

  // A row of whichever tab comes first.
  const app = { url, ready: '[data-testid=TokenBalanceItem], [data-testid=TransferFeedItem]' }
  const [ours, floor] = await compare(
    3,
    () => visit(profile, app, 4),
    () => visit(profile, floorApp, 4)
  )
  await profile.close()

  const what = "A returning user's first tab on a processor four times slower, against the floor"
  tellLimited(figure(what, ours('ready'), floor('ready')), ours('ready') / floor('ready'), 4.6)
}

/** How fast the app starts, against the floor (floorApp.tsx). Needs the exported app in dist/. */
export async function benchStart(): Promise<void> {
  const floorFolder = 'node_modules/.cache/floorApp'
  exportWeb('scripts/bench/floorApp.tsx', floorFolder)
  const services = await startServices({ port: 0 })
  const app = await serveApp('dist', localSettings(services.urls.base))
  const floor = await serveApp(floorFolder)
  const floorApp = { url: floor.url, ready: '[data-testid=Floor]' }
  try {
    await benchFirstVisit(app.url, floorApp)
    await benchReturn(app.url, floorApp, services)
  } finally {
    await Promise.all([app.stop(), floor.stop(), services.stop()])
  }
}
