/*
 * Answers with generated content and reads nothing from disk: round SVG icons and placeholder HTML
 * pages. Small helpers return SVG fragments drawn for a 48 by 48 canvas, a table pairs each
 * fragment with a background colour, and the icon route joins the two into one image. The page
 * route shows its topic as title and heading. Nothing is kept between requests.
 */
import { Refusal, Reply } from './http'
import type { Service } from './service'
import type { NetworkId } from './tokens'
import { webViewBridge } from './webViewBridge'

/**
 * SVG places text by its baseline, so it is moved down from the centre at 24 by 0.35 of the font
 * size: size 24 gives y = 32.4, size 18 gives 30.3.
 */
const text = (glyph: string, size = 24) =>
  `<text x="24" y="${24 + size * 0.35}" font-family="Helvetica, Arial, sans-serif" font-size="${size}" font-weight="700" text-anchor="middle" fill="#fff">${glyph}</text>`

const diamond =
  '<path d="M24 8l10 17-10 6-10-6z" fill="#fff"/><path d="M14 28l10 6 10-6-10 13z" fill="#fff" opacity=".8"/>'
const rings = (color: string) =>
  `<g fill="none" stroke="${color}" stroke-width="4"><circle cx="20" cy="28" r="9"/><circle cx="28" cy="20" r="9"/></g>`
const hexagon =
  '<path d="M24 11l11 6.5v13L24 37l-11-6.5v-13z" fill="none" stroke="#fff" stroke-width="4"/>'

/**
 * The colour fills the disc, and the drawing is laid over it.
 */
type Icon = [color: string, drawing: string]

/**
 * Keyed by NetworkId, so a network added without an icon fails to compile; the string-keyed table
 * below can't catch that.
 */
const networkIcons: Record<NetworkId, Icon> = {
  'celo-alfajores': ['#fcff52', rings('#1e002b')],
  'ethereum-sepolia': ['#627eea', diamond],
  'arbitrum-sepolia': ['#213147', '<path d="M24 11l12 25h-6l-6-13-6 13h-6z" fill="#9dcced"/>'],
  'op-sepolia': ['#ff0420', text('OP', 18)],
  'polygon-pos-amoy': ['#8247e5', hexagon],
  'base-sepolia': ['#0052ff', '<path d="M13 21h15v6H13a11.500 11.500 0 1 0 0-6z" fill="#fff"/>'],
}

/** The icons of tokens, pools and networks. */
const icons: Record<string, Icon> = {
  CELO: ['#fcff52', rings('#1e002b')],
  cUSD: ['#3bb96f', text('$')],
  cEUR: ['#2f6fde', text('€')],
  cREAL: ['#0f9d8a', text('R$', 19)],
  USDC: ['#2775ca', text('$')],
  USDT: ['#26a17b', text('₮')],
  DAI: ['#f5ac37', text('D')],
  HBR: ['#0b5c7a', text('H')],
  ETH: ['#627eea', diamond],
  POL: ['#8247e5', hexagon],
  harbor: ['#0b5c7a', text('H')],
  orchard: ['#5b8c2a', text('O')],
  lantern: ['#c2571a', text('L')],
  ...networkIcons,
}

/** Icons, and the pages behind the links that the other services give. */
export const pages = (): Service => ({
  routes: {
    'GET /icons/:file': ({ params }) => {
      // The extension is optional: `CELO.svg` and `CELO` find the same entry. Case matters.
      const icon = icons[params.file!.replace(/\.svg$/, '')]
      if (!icon) {
        throw new Refusal(404, 'No such icon')
      }
      const [color, drawing] = icon
      return new Reply(
        200,
        `<svg xmlns="http://www.w3.org/2000/svg" width="96" height="96" viewBox="0 0 48 48"><circle cx="24" cy="24" r="24" fill="${color}"/>${drawing}</svg>`,
        { 'content-type': 'image/svg+xml', 'cache-control': 'max-age=86400' }
      )
    },
    'GET /about/*topic': ({ params }) => {
      // Each run of characters other than ASCII letters, digits and underscores becomes one space,
      // so `terms/of-use` reads `terms of use` and no markup character reaches the HTML below.
      const topic = params.topic!.replace(/\W+/g, ' ').trim()
      return new Reply(
        200,
        `<!doctype html>${webViewBridge}<meta name="viewport" content="width=device-width"><title>${topic}</title><body style="font:18px/1.5 system-ui;margin:3em auto;max-width:30em;padding:0 1em"><h1>${topic}</h1><p>This page stands for one on the web. Nothing on the local chains is worth anything.`,
        { 'content-type': 'text/html; charset=utf-8' }
      )
    },
  },
})
