/*
 * Times the first screen of the app and of an empty one, each opened twice per round in a browser
 * context of its own. A script that is put into the page before its own code watches the document
 * and sets two performance marks, which are read once the second is there. The medians over all
 * rounds are then compared, moment by moment.
 */
import { type Browser, chromium } from 'playwright-core'
import { startServices } from '../../services/start'
import { chromiumPath } from '../chromium.mjs'
import { exportWeb } from '../exportWeb'
import { localSettings } from '../localSettings'
import { serveApp } from '../serveApp'
import { figure, median } from './measure'

const ROUNDS = 15

/** ms from opening the page until a text shows, and until the app itself has drawn it. */
interface Visit {
  shown: number
  ready: number
}

/**
 * Opens the address twice in one new context. The first visit finds nothing stored, the second
 * whatever the first left there, such as cached files.
 */
async function visits(browser: Browser, url: string, text: string): Promise<[Visit, Visit]> {
  const context = await browser.newContext({ viewport: { width: 390, height: 844 } })
  await context.addInitScript((wanted) => {
    new MutationObserver((_, observer) => {
      // The text within #root comes from the running app; that within #welcome counts as shown,
      // but not yet as ready.
      const isReady = document.getElementById('root')?.textContent?.includes(wanted)
      if (isReady || document.getElementById('welcome')?.textContent?.includes(wanted)) {
        // Further changes to the document may set this mark again, so the earliest entry is the
        // one read below. It is requested before "ready", so whoever finds "ready" finds this one,
        // too.
        requestAnimationFrame(() => performance.mark('shown'))
      }
      if (isReady) {
        requestAnimationFrame(() => performance.mark('ready'))
        observer.disconnect()
      }
    }).observe(document, { childList: true, subtree: true })
  }, text)
  const visit = async (): Promise<Visit> => {
    const page = await context.newPage()
    await page.goto(url)
    await page.waitForFunction(() => performance.getEntriesByName('ready').length > 0)
    // A mark's startTime counts from the start of the page's navigation, so it is the duration
    // itself.
    const [shown, ready] = await page.evaluate(() =>
      ['shown', 'ready'].map((name) => performance.getEntriesByName(name)[0]!.startTime)
    )
    await page.close()
    return { shown: shown!, ready: ready! }
  }
  // The order matters: the array's items are evaluated from left to right, so index 0 is the first
  // visit and index 1 the later one.
  const both: [Visit, Visit] = [await visit(), await visit()]
  await context.close()
  return both
}

/** How long the app takes to its first screen, against an empty app. Needs the exported app in dist/. */
export async function benchFirstScreen(): Promise<void> {
  const emptyFolder = 'node_modules/.cache/emptyApp'
  exportWeb('scripts/bench/emptyApp.tsx', emptyFolder)
  const services = await startServices({ port: 0 })
  const app = await serveApp('dist', localSettings(services.urls.base))
  const emptyApp = await serveApp(emptyFolder)
  const browser = await chromium.launch({ executablePath: chromiumPath() })
  const [ours, empty]: [Visit, Visit][][] = [[], []]
  for (let round = 0; round <= ROUNDS; round++) {
    // Both apps are visited within each round, so a machine that gets slower affects both series.
    const pair = [
      await visits(browser, app.url, 'Create new wallet'),
      await visits(browser, emptyApp.url, 'Empty'),
    ] as const
    // Rounds 1 to 15 remain, and the median is the eighth of their sorted times.
    if (round === 0) continue // warms the browser and the servers up
    ours!.push(pair[0])
    empty!.push(pair[1])
  }
  await browser.close()
  await Promise.all([app.stop(), emptyApp.stop(), services.stop()])

  // Picks one number from each run, such as run[1].shown for the later visit, and takes the median
  // of those.
  const medians = (runs: [Visit, Visit][], visit: 0 | 1, moment: keyof Visit) =>
    median(runs.map((run) => run[visit][moment]))
  const tell = (what: string, visit: 0 | 1, moment: keyof Visit) =>
    console.info(figure(what, medians(ours!, visit, moment), medians(empty!, visit, moment)))
  tell('First screen of a first visit, against an empty app', 0, 'shown')
  tell('First screen of a later visit, against an empty app', 1, 'shown')
  tell('The app behind it, ready for taps, against an empty app', 0, 'ready')
}
