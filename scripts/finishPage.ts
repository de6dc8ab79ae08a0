// Readies an exported web page for a fast start: node --import tsx scripts/finishPage.ts FOLDER
import { readFileSync, rmSync, writeFileSync } from 'node:fs'
import { runInThisContext } from 'node:vm'
import { nameRelease } from './bundle/nameRelease'

/**
 * Gzipped KB of the script that runs before anything shows. The first screen, a language and the
 * SDKs that start with the app come on top of it; `npm run bench` tells the sum.
 */
const START_BUDGET = 750

const read = (file: string) => readFileSync(file, 'utf8')

declare global {
  /** Set by scripts/bundle/webEntry.ts. */
  var welcomePage: Promise<{ screens: Record<string, string>; styles: string }>
}

/** Puts the welcome screen into the page, as the app draws it in each language (public/index.html). */
async function withWelcomeScreen(page: string, wholeApp: string): Promise<string> {
  // The app runs here without a browser: nothing sends it events, and its log would only be in the way.
  const quiet = () => {}
  Object.assign(console, { debug: quiet, info: quiet, log: quiet, warn: quiet, error: quiet })
  Object.assign(globalThis, { addEventListener: quiet })
  runInThisContext(wholeApp, 'app.js')
  const { screens, styles } = await globalThis.welcomePage
  const templates = Object.entries(screens).map(
    ([language, html]) => `<template data-language="${language}">${html}</template>`
  )
  return page
    .replace('</head>', () => `${styles}</head>`)
    .replace('<div id="root">', (root) => `${templates.join('\n')}\n${root}`)
}

/** Written by scripts/bundle/splitForWeb.js. */
interface Start {
  files: string[]
  size: number
  weights: { name: string; size: number; through: string[] }[]
}

function checkBudget({ size, weights }: Start) {
  const isOver = size > START_BUDGET
  const lines = [`The start's script: ${size} of ${START_BUDGET} KB gzipped`]
  if (isOver || process.env.WEIGHTS) {
    for (const { name, size, through } of weights.slice(0, 50)) {
      lines.push(`${String(size).padStart(5)} KB  ${[name, ...through.slice(0, 4)].join(' ← ')}`)
    }
  }
  if (isOver) {
    lines.push('That is too much. Load what is heavy by import(), as src/utils/lazily.ts shows.')
    process.exitCode = 1
  }
  process[isOver ? 'stderr' : 'stdout'].write(`${lines.join('\n')}\n`)
}

async function main(folder: string) {
  if (process.env.PLAIN_BUNDLE) return nameRelease(folder, []) // metro.config.js says what for
  const wholeApp = read(`${folder}/build/whole.js`)
  const start: Start = JSON.parse(read(`${folder}/build/start.json`))
  rmSync(`${folder}/build`, { recursive: true })
  const page = `${folder}/index.html`
  writeFileSync(page, await withWelcomeScreen(read(page), wholeApp))
  nameRelease(folder, start.files)
  checkBudget(start)
}

main(process.argv[2]!).then(
  () => process.exit(),
  (error) => {
    process.stderr.write(`${error.stack}\n`)
    process.exit(1)
  }
)
