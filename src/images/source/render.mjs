// Draws the pictures of ../assets from the SVG files here: node src/images/source/render.mjs [name...]
// Needs Chromium, and pngquant and zopflipng (Debian: pngquant, zopfli) to make the files small.
import { execFileSync } from 'node:child_process'
import { readdirSync, readFileSync } from 'node:fs'
import { chromium } from 'playwright-core'
import { chromiumPath } from '../../../scripts/chromium.mjs'

const here = new URL('.', import.meta.url).pathname
const wanted = process.argv.slice(2)
const names = readdirSync(here)
  .filter((file) => file.endsWith('.svg'))
  .map((file) => file.slice(0, -4))
  .filter((name) => wanted.length === 0 || wanted.includes(name))

// These two fill the screen, so one size does for all phones.
const fullScreen = ['background', 'intro-background']

const browser = await chromium.launch({ executablePath: chromiumPath() })
for (const name of names) {
  const svg = readFileSync(`${here}${name}.svg`, 'utf8')
  const [, width, height] = svg.match(/width="(\d+)" height="(\d+)"/).map(Number)
  for (const density of fullScreen.includes(name) ? [2] : [1, 2, 3]) {
    const page = await browser.newPage({ viewport: { width, height }, deviceScaleFactor: density })
    await page.setContent(`<style>body { margin: 0 } svg { display: block }</style>${svg}`)
    const suffix = density === 1 || fullScreen.includes(name) ? '' : `@${density}x`
    const file = `${here}../assets/${name}${suffix}`
    if (name === 'background') {
      await page.screenshot({ path: `${file}.jpg`, type: 'jpeg', quality: 82 })
    } else {
      const png = `${file}.png`
      await page.screenshot({ path: png, omitBackground: true })
      execFileSync('pngquant', ['--force', '--speed', '1', '--quality', '70-95', '-o', png, png])
      execFileSync('zopflipng', ['-y', png, png])
    }
    await page.close()
  }
}
await browser.close()
