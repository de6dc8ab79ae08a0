/*
 * Gives the wallet a list of dapps and draws a logo for each, both from the two tables below. The
 * remote config tells the wallet where the list is. Links and logo addresses are built on the
 * origin of the request, so they lead back to the host that was asked.
 */
import { Refusal, Reply } from '../http'
import type { Service } from '../service'

/**
 * The dapps refer to these by `id`, and the background of a logo is the `fontColor` of its dapp's
 * first category.
 */
const categories = [
  { id: 'exchanges', name: 'Exchanges', fontColor: '#0768ae', backgroundColor: '#e8f8ff' },
  { id: 'lending', name: 'Lending & Borrowing', fontColor: '#137211', backgroundColor: '#f1fdf1' },
  { id: 'spend', name: 'Spend', fontColor: '#c93717', backgroundColor: '#fbf2f0' },
  { id: 'tools', name: 'Tools', fontColor: '#5b3fb0', backgroundColor: '#f3efff' },
]

/** The first two work; the others lead to a page that stands for them. */
const dapps: [id: string, name: string, description: string, categories: string[], url?: string][] =
  [
    ['local', 'Signature Lab', 'Connect your wallet, sign and send', ['tools'], '/dapp'],
    [
      'gift-cards',
      'Gift Cards',
      'Buy gift cards and airtime',
      ['spend'],
      'zentavo://wallet/bidali',
    ],
    ['tideswap', 'Tideswap', 'Swap tokens at the going rate', ['exchanges']],
    ['ravelo', 'Ravelo', 'Lend your savings, or borrow against them', ['lending']],
    ['harbour', 'Harbour', 'Trade tokens and lend them out', ['exchanges', 'lending']],
    ['marketday', 'Marketday', 'Pay the shops in your town', ['spend']],
    ['tally', 'Tally', 'See all that your address holds', ['tools'], '/about/tally?of={{address}}'],
  ]

/** The directory of dapps. */
export const dappsService = (): Service => ({
  remoteConfig: { dappListApiUrl: '{origin}/api/dappList', dappsWebViewEnabled: 'true' },
  routes: {
    'GET /api/dappList': ({ query, origin }) => {
      // A request that names no version is refused too.
      if (query.get('version') !== '2') throw new Refusal(400, 'Only version 2 is served')
      return {
        applications: dapps.map(([id, name, description, categories, url = `/about/${id}`]) => ({
          id,
          name,
          description,
          categories,
          url: url.startsWith('/') ? origin + url : url,
          logoUrl: `${origin}/dappLogos/${id}`,
        })),
        categories,
        mostPopularDapps: ['local', 'gift-cards', 'ravelo', 'tideswap', 'marketday', 'tally'],
      }
    },

    'GET /dappLogos/:id': ({ params }) => {
      // An unknown id leaves `name` and `ids` undefined, which ends in the 404 below.
      const [, name, , ids] = dapps.find(([id]) => id === params.id) ?? []
      const category = categories.find(({ id }) => id === ids?.[0])
      if (!name || !category) throw new Refusal(404, 'No such logo')
      // The logo is the name's first letter in white: "harbour", first listed under exchanges,
      // gets an H on #0768ae. It may be cached for 86,400 seconds, a day.
      return new Reply(
        200,
        `<svg xmlns="http://www.w3.org/2000/svg" width="96" height="96" viewBox="0 0 48 48"><rect width="48" height="48" fill="${category.fontColor}"/><text x="24" y="32" font-family="Helvetica, Arial, sans-serif" font-size="24" font-weight="700" text-anchor="middle" fill="#fff">${name[0]}</text></svg>`,
        { 'content-type': 'image/svg+xml', 'cache-control': 'max-age=86400' }
      )
    },
  },
})
