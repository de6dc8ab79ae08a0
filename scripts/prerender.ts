// Puts the welcome screen into an exported web page: node --import tsx scripts/prerender.ts FOLDER
import { readFileSync, writeFileSync } from 'node:fs'
import { runInThisContext } from 'node:vm'
import { exportWeb } from './exportWeb'

const page = `${process.argv[2]}/index.html`
const folder = 'node_modules/.cache/welcomePage'
const read = (file: string) => readFileSync(file, 'utf8')

declare global {
  /** Set by src/onboarding/welcomePage.tsx. */
  var welcomePage: Promise<{ screens: Record<string, string>; styles: string }>
}

async function main() {
  exportWeb('src/onboarding/welcomePage.tsx', folder)

  // What the app finds here in the browser's place: its later parts, from the same folder, and no events.
  // Its log has nothing to tell.
  const { info } = console
  const quiet = () => {}
  Object.assign(console, { debug: quiet, info: quiet, log: quiet, warn: quiet, error: quiet })
  Object.assign(globalThis, {
    addEventListener: quiet,
    fetch: async (path: string) =>
      new Response(read(folder + path), { headers: { 'content-type': 'text/javascript' } }),
  })
  for (const [, script] of read(`${folder}/index.html`).matchAll(/<script src="([^"]+)"/g)) {
    runInThisContext(read(folder + script), script)
  }

  const { screens, styles } = await globalThis.welcomePage
  const templates = Object.entries(screens).map(
    ([language, html]) => `<template data-language="${language}">${html}</template>`
  )
  const html = read(page)
    .replace('</head>', () => `${styles}</head>`)
    .replace('<div id="root">', (root) => `${templates.join('\n')}\n${root}`)
  writeFileSync(page, html)
  info(`The welcome screen is in ${page}`)
}

main().then(
  () => process.exit(),
  (error) => {
    process.stderr.write(`${error.stack}\n`)
    process.exit(1)
  }
)
