// Puts the welcome screen into an exported web page: node scripts/prerender.mjs FOLDER
import { spawnSync } from 'node:child_process'
import { readFileSync, writeFileSync } from 'node:fs'
import { runInThisContext } from 'node:vm'

const page = `${process.argv[2]}/index.html`
const folder = 'node_modules/.cache/welcomePage'
const read = (file) => readFileSync(file, 'utf8')

const { status } = spawnSync(
  process.execPath,
  ['node_modules/expo/bin/cli', 'export', '--platform', 'web', '--output-dir', folder],
  {
    stdio: ['ignore', 'ignore', 'inherit'],
    env: { ...process.env, APP_ENTRY: 'src/onboarding/welcomePage.tsx' },
  }
)
if (status !== 0) process.exit(status ?? 1)

// What the app finds here in the browser's place: its later parts, from the same folder, and no events.
// Its log has nothing to tell.
const { info, error } = console
Object.assign(console, { debug() {}, info() {}, log() {}, warn() {}, error() {} })
globalThis.addEventListener = () => {}
globalThis.fetch = async (path) =>
  new Response(read(folder + path), { headers: { 'content-type': 'text/javascript' } })

for (const [, script] of read(`${folder}/index.html`).matchAll(/<script src="([^"]+)"/g)) {
  runInThisContext(read(folder + script), script)
}
try {
  const { screens, styles } = await globalThis.welcomePage
  const templates = Object.entries(screens).map(
    ([language, html]) => `<template data-language="${language}">${html}</template>`
  )
  const html = read(page)
    .replace('</head>', () => `${styles}</head>`)
    .replace('<div id="root">', (root) => `${templates.join('\n')}\n${root}`)
  writeFileSync(page, html)
  info(`The welcome screen is in ${page}`)
  process.exit()
} catch (cause) {
  error(cause)
  process.exit(1)
}
