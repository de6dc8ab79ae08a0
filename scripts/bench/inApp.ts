import 'src/platform/runtime'
import '../bundle/loadPart'
import { actionCost } from './actionCost'
import { phraseKey } from './phraseKey'
import { signing } from './signing'

// Figures that are measured among the app's own code, in the browser.

declare global {
  /** The lines to print. */
  var figures: Promise<string[]>
}

async function measure() {
  const lines: string[] = []
  for (const figure of [actionCost, phraseKey, signing]) lines.push(await figure())
  return lines
}

globalThis.figures = measure()
