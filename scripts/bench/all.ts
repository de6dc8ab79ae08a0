/*
 * Runs the benches one after another, so that none competes with another for the processor. A
 * bench prints its own lines, and one that misses its limit only sets the exit code, so those
 * after it still run.
 */
import { chromium } from 'playwright-core'
import { chromiumPath } from '../chromium.mjs'
import { exportWeb } from '../exportWeb'
import { serveApp } from '../serveApp'
import { benchBytecode } from './bytecode'
import { benchHomeTab } from './homeTab'
import { benchStart } from './start'
import { benchWalletTab } from './walletTab'

/**
 * The page begins to measure as it loads and leaves a promise in globalThis.figures. The evaluate
 * call waits for that promise, then hands over its lines.
 */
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

const benches = {
  start: benchStart,
  bytecode: benchBytecode,
  walletTab: benchWalletTab,
  homeTab: benchHomeTab,
  inApp: benchInApp,
}

/** Measures and prints every figure, one a line; or those of the benches that the command names. */
async function main() {
  const asked = process.argv.slice(2)
  for (const [name, bench] of Object.entries(benches)) {
    if (asked.length === 0 || asked.includes(name)) await bench()
  }
}

// Called without a code, exit keeps the process.exitCode that tellLimited may have set to 1. It
// also ends whatever would keep the process alive.
main().then(
  () => process.exit(),
  (error) => {
    console.error(error)
    process.exit(1)
  }
)
