/*
 * Lists links that open the app at a certain screen. Without an `appUrl` the paths stand alone, so
 * the browser resolves them against the host of the page.
 */
import { html } from './html'
import type { Service, World } from './service'

const SHOP = '0x5409000000000000000000000000000000005409'

/**
 * Needs the origin because the hooks preview has to name these services by their full address.
 */
const linksFor = (origin: string) => ({
  'Pay 2 cUSD to a shop': `/pay?address=${SHOP}&displayName=Corner+Shop&amount=2&currencyCode=USD&token=cUSD`,
  'Pay the shop what you like': `/pay?address=${SHOP}&displayName=Corner+Shop`,
  'Add money': '/cashIn',
  'Buy a gift card': '/bidali',
  'Preview a hooks service': `/hooks/enablePreview?hooksApiUrl=${origin}/api/hooks-api`,
})

/** Links into the app, as a shop's page or a friend's message has them. */
export const linksToTry = ({ appUrl = '' }: World): Service => ({
  section: {
    title: 'Links',
    body: ({ origin }) =>
      html`<ul>${Object.entries(linksFor(origin)).map(
        ([text, path]) => html`<li><a href="${appUrl}${path}" target="_blank">${text}</a></li>`
      )}</ul>`,
  },
})
