// Readies an exported web page for a fast start: node --import tsx scripts/finishPage.ts FOLDER
import { readFileSync, rmSync, writeFileSync } from 'node:fs'
import { runInThisContext } from 'node:vm'
import { exportWeb } from './exportWeb'

const read = (file: string) => readFileSync(file, 'utf8')
const scriptTag = (path: string) => `<script src="${path}" defer></script>`

declare global {
  /** Set by src/root/welcomePage.tsx. */
  var welcomePage: Promise<{ screens: Record<string, string>; styles: string }>
}

/** Puts the welcome screen into the page, as the app draws it in each language (public/index.html). */
async function withWelcomeScreen(page: string): Promise<string> {
  const folder = 'node_modules/.cache/welcomePage'
  exportWeb('src/root/welcomePage.tsx', folder)

  // What the app finds here in the browser's place: its later parts, from the same folder, and no events.
  // Its log has nothing to tell.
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
  return page
    .replace('</head>', () => `${styles}</head>`)
    .replace('<div id="root">', (root) => `${templates.join('\n')}\n${root}`)
}

/**
 * Cuts the app's script into parts, because a browser reads several files at once. The last part only
 * starts the app: the browser reads that file again, whole, for the stack trace of the first error, and
 * there always is one that the toolkit causes and catches.
 */
function withSplitScript(page: string, folder: string): string {
  const [, path] = /<script src="([^"]+\/index-\w+\.js)"/.exec(page)!
  const script = read(folder + path)
  rmSync(folder + path)
  const start = script.search(/^__r\(/m)
  const modules = script.slice(0, start).split(/^(?=__d\()/m)
  const size = Math.ceil(modules.length / 4)
  const parts = [0, 1, 2, 3].map((part) => modules.slice(part * size, (part + 1) * size).join(''))
  const tags = [...parts, script.slice(start)].map((content, index) => {
    const partPath = path!.replace('.js', `.${index}.js`)
    writeFileSync(folder + partPath, content)
    return scriptTag(partPath)
  })
  return page.replace(scriptTag(path!), tags.join(''))
}

async function main(folder: string) {
  const file = `${folder}/index.html`
  writeFileSync(file, withSplitScript(await withWelcomeScreen(read(file)), folder))
}

main(process.argv[2]!).then(
  () => process.exit(),
  (error) => {
    process.stderr.write(`${error.stack}\n`)
    process.exit(1)
  }
)
