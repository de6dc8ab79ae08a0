import { type Browser, chromium, type Page } from 'playwright-core'
import { createWallet } from '../../e2e/createWallet'
import { startServices } from '../../services/start'
import { tokenId, tokens } from '../../services/tokens'
import { chromiumPath } from '../chromium.mjs'
import { localSettings } from '../localSettings'
import { serveApp } from '../serveApp'
import { figure, median } from './measure'

const ROUNDS = 9

/** A list of the wanted length for the app: the real tokens first, then some of which it holds nothing. */
const tokenList = (count: number) =>
  Object.fromEntries(
    Array.from({ length: count }, (_, index) => {
      const { networkId, decimals, ...token } = tokens[index % tokens.length]!
      const isReal = index < tokens.length
      const address = isReal ? token.address : `0x${index.toString(16).padStart(40, '0')}`
      const id = isReal ? tokenId(tokens[index]!) : `${networkId}:${address}`
      return [
        id,
        {
          tokenId: id,
          networkId,
          address,
          decimals,
          symbol: token.symbol,
          name: `${token.name} ${index}`,
          priceUsd: String(token.priceUsd),
          priceFetchedAt: Date.now(),
          showZeroBalance: true,
        },
      ]
    })
  )

async function newWallet(browser: Browser, appUrl: string, tokenCount: number): Promise<Page> {
  const context = await browser.newContext({
    baseURL: appUrl,
    viewport: { width: 390, height: 844 },
  })
  await context.addInitScript(() => {
    new MutationObserver((_, observer) => {
      if (document.querySelector('[data-testid="TokenBalanceItem"]')) {
        performance.mark('rows')
        observer.disconnect()
      }
    }).observe(document, { childList: true, subtree: true })
  })
  const page = await context.newPage()
  await page.route('**/tokensInfo', (route) => route.fulfill({ json: tokenList(tokenCount) }))
  await createWallet(page)
  await page.getByTestId('Tab/Wallet').click()
  await page.getByText('$', { exact: false }).first().waitFor()
  await page.waitForTimeout(2000) // the state is written in the background
  return page
}

/** ms until the first tokens show: after the tap on the tab, or after the start when the app opens with it. */
async function openingTime(page: Page): Promise<number> {
  await page.reload()
  const tab = page.getByTestId('Tab/Wallet')
  await tab.waitFor()
  let start = 0
  if ((await tab.getAttribute('aria-selected')) !== 'true') {
    await page.waitForTimeout(1000) // the start is over
    start = await tab.evaluate((element) => {
      const now = performance.now()
      ;(element as HTMLElement).click()
      return now
    })
  }
  await page.getByTestId('TokenBalanceItem').first().waitFor()
  return page.evaluate((from) => performance.getEntriesByName('rows')[0]!.startTime - from, start)
}

async function medianOpeningTime(page: Page): Promise<number> {
  const times: number[] = []
  for (let round = 0; round < ROUNDS; round++) times.push(await openingTime(page))
  return median(times)
}

/** How long the wallet tab takes to show its tokens. Needs the exported app in dist/. */
export async function benchWalletTab(): Promise<void> {
  const services = await startServices({ port: 0, blockTime: 50 })
  const app = await serveApp('dist', localSettings(services.urls.base))
  const browser = await chromium.launch({ executablePath: chromiumPath() })
  try {
    const small = await newWallet(browser, app.url, 5)
    const large = await newWallet(browser, app.url, 500)
    const alive = await medianOpeningTime(small)
    const full = await medianOpeningTime(large)
    console.info(figure('Wallet tab with 500 tokens, against 5', full, alive))

    // A page without a route would get the browser's cache back, and be faster for that.
    await small.route('**/tokensInfo', (route) => route.abort())
    await services.stop()
    const alone = await medianOpeningTime(small)
    console.info(figure('Wallet tab with every service dead, against all alive', alone, alive))
  } finally {
    await browser.close()
    await app.stop()
    await services.stop() // does nothing when they have been
  }
}
