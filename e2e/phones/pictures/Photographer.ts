import { existsSync } from 'node:fs'
import { type Browser, chromium, type Page, type Route } from '@playwright/test'
import { chromiumPath } from '../../../scripts/chromium.mjs'
import { bundleOf, type Platform } from '../bundles'
import { element } from './markup'
import type { Sight } from './types'
import { liftLayers, viewOf } from './views'

/** Where the page finds the fonts and the app's images, which `serve` reads from the disk. */
const HERE = 'http://phone'
const FONTS = { 400: '400Regular', 500: '500Medium', 600: '600SemiBold', 700: '700Bold' }
const DENSITIES = ['xxxhdpi', 'xxhdpi', 'xhdpi', 'mdpi']

const fontFaces = Object.entries(FONTS).map(
  ([weight, face]) =>
    `@font-face{font-family:Inter;font-weight:${weight};src:url(${HERE}/fonts/${face}/Inter_${face}.ttf)}`
)
const STYLES = `${fontFaces.join('')}body{margin:0;background:#fff;font:14px Inter;color:#000;text-rendering:geometricPrecision}`

export interface Display {
  /** The window's height while there is no keyboard. */
  keyboardTop: number
  /** How much larger than usual the phone's owner has the texts. */
  fontScale: number
}

/** Draws a phone's screen in a browser, as a picture. */
export class Photographer {
  private browser?: Promise<Browser>
  private page?: Page

  constructor(private readonly platform: Platform) {}

  async photograph(roots: Sight[], { keyboardTop, fontScale }: Display, file: string) {
    const window = roots[0]!.frame
    this.page ??= await this.openPage()
    await this.page.setViewportSize({ width: window.width, height: window.height })
    const look = { platform: this.platform, fontScale, addressOf: this.addressOf }
    const views = liftLayers(roots).map((root) => viewOf(root, window, look))
    const css = { position: 'fixed', inset: `${keyboardTop}px 0 0`, background: '#d1d4da' }
    views.push(element('div', { css }))
    await this.page.setContent(`<!doctype html><style>${STYLES}</style>${views.join('')}`)
    await this.page.screenshot({ path: file })
  }

  async stop() {
    await (await this.browser)?.close()
  }

  private async openPage() {
    // Hinting would round the letters' widths.
    const args = ['--font-render-hinting=none']
    this.browser = chromium.launch({ executablePath: chromiumPath(), args })
    const page = await (await this.browser).newPage({ deviceScaleFactor: 2 })
    await page.route('**', this.serve)
    await page.goto(HERE) // fonts are for pages of their own origin
    return page
  }

  private readonly serve = async (route: Route) => {
    const { origin, hostname, pathname } = new URL(route.request().url())
    if (hostname === 'localhost') return route.fulfill({ response: await route.fetch() })
    if (origin !== HERE) return route.abort()
    const name = decodeURIComponent(pathname.slice(1))
    if (!name) return route.fulfill({ contentType: 'text/html', body: '' })
    const path = name.startsWith('fonts/')
      ? `node_modules/@expo-google-fonts/inter/${name.slice('fonts/'.length)}`
      : `${bundleOf(this.platform).folder}/${name}`
    return route.fulfill({ path })
  }

  /** An iPhone has the app's images as files. Android has them as resources, for screens of each density. */
  private readonly addressOf = (uri: string) => {
    if (/^(https?|data):/.test(uri)) return uri
    const inApp = uri.match(/assets\/.*$/)?.[0]
    if (inApp) return `${HERE}/${encodeURI(inApp)}`
    const files = DENSITIES.flatMap((density) =>
      ['png', 'jpg'].map((type) => `drawable-${density}/${uri}.${type}`)
    )
    const { folder } = bundleOf(this.platform)
    return `${HERE}/${files.find((file) => existsSync(`${folder}/${file}`))}`
  }
}
