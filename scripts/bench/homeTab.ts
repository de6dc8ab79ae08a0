import { type Browser, chromium, type Page } from 'playwright-core'
import { control } from 'testing/control'
import { fundWallet, newWallet } from 'testing/wallet'
import { installWallet } from '../../e2e/storage'
import { type Services, startServices } from '../../services/start'
import { chromiumPath } from '../chromium.mjs'
import { localSettings } from '../localSettings'
import { serveApp } from '../serveApp'
import { figure, median, tellLimited } from './measure'

const ROUNDS = 9
const ROW = '[data-testid="TransferFeedItem"]'

async function walletWith(count: number, browser: Browser, baseURL: string, services: Services) {
  const context = await browser.newContext({ baseURL, viewport: { width: 390, height: 844 } })
  // tsx wraps named functions in this helper, also those that are sent to the page.
  await context.addInitScript('globalThis.__name = (named) => named')
  const wallet = await newWallet()
  await installWallet(context, wallet)
  await fundWallet(services, wallet)
  await control(services, '/pastPayments', { address: wallet.address, count })
  await context.addInitScript((row) => {
    new MutationObserver((_, observer) => {
      if (!document.querySelector(row)) return
      performance.mark('rows')
      observer.disconnect()
    }).observe(document, { childList: true, subtree: true })
  }, ROW)
  const page = await context.newPage()
  await openingTime(page)
  await page.waitForTimeout(2000) // the state is written in the background
  return page
}

/** ms from the start until the first rows show. */
async function openingTime(page: Page): Promise<number> {
  await page.goto('/')
  await page.locator(ROW).first().waitFor()
  return page.evaluate(() => performance.getEntriesByName('rows')[0]!.startTime)
}

/** How many rows React draws anew over one poll: it gives a drawn element new props. */
async function rowsDrawnByPoll(page: Page): Promise<number> {
  await page.waitForTimeout(3000) // the start is over
  return page.evaluate(async (row) => {
    const rows = [...document.querySelectorAll(row)]
    const before = rows.map(
      (each) => Object.entries(each).find(([key]) => key.startsWith('__reactProps'))!
    )
    await new Promise((resolve) => setTimeout(resolve, 12_000))
    return rows.filter(
      (each, index) =>
        !each.isConnected || Reflect.get(each, before[index]![0]) !== before[index]![1]
    ).length
  }, ROW)
}

/** What a long history costs the home tab. Needs the exported app in dist/. */
export async function benchHomeTab(): Promise<void> {
  const services = await startServices({ port: 0, blockTime: 50 })
  const app = await serveApp('dist', localSettings(services.urls.base))
  const browser = await chromium.launch({ executablePath: chromiumPath() })
  try {
    const fresh = await walletWith(0, browser, app.url, services)
    const old = await walletWith(10_000, browser, app.url, services)
    const freshTimes: number[] = []
    const oldTimes: number[] = []
    for (let round = 0; round < ROUNDS; round++) {
      freshTimes.push(await openingTime(fresh))
      oldTimes.push(await openingTime(old))
    }
    const [long, short] = [median(oldTimes), median(freshTimes)]
    tellLimited(
      figure('Home tab with 10,000 past payments, against a new wallet', long, short),
      long / short,
      1.3
    )
    const drawn = await rowsDrawnByPoll(old)
    tellLimited(`Rows drawn anew by a poll without news: ${drawn}`, drawn, 0)
  } finally {
    await browser.close()
    await app.stop()
    await services.stop()
  }
}
