import { chromium } from 'playwright-core'
import { chromiumPath } from '../chromium.mjs'
import { exportWeb } from '../exportWeb'
import { serveApp } from '../serveApp'
import { benchFirstScreen } from './firstScreen'
import { benchWalletTab } from './walletTab'

async function benchInApp() {
  const folder = 'node_modules/.cache/bench'
  exportWeb('scripts/bench/inApp.ts', folder)
  const server = await serveApp(folder)
  const browser = await chromium.launch({ executablePath: chromiumPath() })
  const page = await browser.newPage()
  await page.goto(server.url)
  for (const line of await page.evaluate(() => globalThis.figures)) console.info(line)
  await browser.close()
  await server.stop()
}

/** Measures and prints every figure, one a line. */
async function main() {
  await benchFirstScreen()
  await benchWalletTab()
  await benchInApp()
}

main().then(
  () => process.exit(),
  (error) => {
    console.error(error)
    process.exit(1)
  }
)
