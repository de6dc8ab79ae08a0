import { randomUUID } from 'node:crypto'
import { type Address, isAddress } from 'viem'
import { Html, html, page } from '../html'
import { Refusal, Reply } from '../http'
import { priceAt } from '../prices'
import { exchangeRate } from '../rates'
import type { Service, World } from '../service'
import { type NetworkId, tokens } from '../tokens'
import { firebaseService } from '../vendors/firebase'
import { webViewBridge } from '../webViewBridge'

interface Order {
  provider: string
  address: Address
  networkId: NetworkId
  asset: string
  amount: number
  price: string
  isPaid?: boolean
}

interface Search {
  walletAddress: string
  fiatCurrency: string
  digitalAsset: string
  fiatAmount: number
  txType: 'buy' | 'sell'
  networkId: NetworkId
}

/** Each with its payment method and the share that it keeps. */
const shops = [
  ['Simplex', 'Card', 0.04],
  ['Card Shop', 'Card', 0.05],
  ['Bank Shop', 'Bank', 0.01],
] as const

const cents = (value: number) => Math.round(value * 100) / 100
const logoOf = (name: string, origin: string) => `${origin}/providers/logos/${encodeURI(name)}`
const tokenOf = (networkId: string, asset: string) =>
  tokens.find((token) => token.networkId === networkId && token.symbol.toUpperCase() === asset)

/** Exchanges, and providers that sell tokens: their checkout pays on the chain. */
export function providersService({ chains, keep, use }: World): Service {
  const orders = keep('providerOrders', new Map<string, Order>())
  const firebase = use(firebaseService)

  const orderOf = (id?: string | null) => {
    const order = orders.get(id ?? '')
    if (!order) throw new Refusal(404, 'No such order')
    return order
  }

  function offers(search: Search, origin: string) {
    const { walletAddress: address, fiatCurrency: currency, fiatAmount, networkId } = search
    const asset = search.digitalAsset
    const token = tokenOf(networkId, asset)
    const rate = exchangeRate('USD', currency)
    if (!token || !rate || !isAddress(address) || search.txType !== 'buy') return []
    const unitPrice = rate * Number(priceAt(token, Date.now(), Date.now()))

    return shops.map(([name, paymentMethod, share]) => {
      const fiatFee = cents(fiatAmount * share)
      const amount = Number(((fiatAmount - fiatFee) / unitPrice).toFixed(6))
      const id = randomUUID()
      const price = `${fiatAmount} ${currency}`
      orders.set(id, { provider: name, address, networkId, asset, amount, price })
      const url = `${origin}/providers/payments/new?order=${id}`
      const fiat = { total_amount: fiatAmount, base_amount: cents(fiatAmount - fiatFee), currency }
      return {
        name,
        paymentMethods: [paymentMethod],
        url,
        logo: logoOf(name, origin),
        logoWide: logoOf(name, origin),
        cashIn: true,
        cashOut: false,
        restricted: false,
        unavailable: false,
        quote:
          name === 'Simplex'
            ? { wallet_id: id, fiat_money: fiat, digital_money: { amount, currency: asset } }
            : [{ paymentMethod, digitalAsset: asset, fiatFee, returnedAmount: amount, url }],
      }
    })
  }

  return {
    database: Object.fromEntries(
      shops.map(([name]) => [`providerLogos/${name}`, logoOf(name, '{origin}')])
    ),
    routes: {
      'GET /api/getExchanges': ({ origin }) => [
        { name: 'Town Exchange', link: `${origin}/about/town-exchange` },
      ],
      'POST /api/fetchProviders': ({ json, origin }) => offers(json<Search>(), origin),
      'POST /api/processSimplexRequest': ({ json, origin }) => {
        const id = json<{ simplexQuote?: { wallet_id: string } }>().simplexQuote?.wallet_id ?? ''
        if (!orders.has(id)) return { error: 'No such quote' }
        const form = html`<form action="${origin}/providers/payments/new"><input type="hidden" name="order" value="${id}"></form><script>document.forms[0].submit()</script>`
        return { paymentId: id, checkoutHtml: form.text }
      },

      'GET /providers/payments/new': ({ query }) => {
        const id = query.get('order')
        const { provider, amount, asset, price } = orderOf(id)
        return page(
          provider,
          html`${new Html(webViewBridge)}<p>${amount} ${asset} for ${price}</p>
            <form method="post" action="/providers/orders/${id}"><button>Pay</button></form>`
        )
      },
      'POST /providers/orders/:id': async ({ params }) => {
        const order = orderOf(params.id)
        const { provider, address, networkId, asset, amount } = order
        if (!order.isPaid) {
          order.isPaid = true
          const gift = { token: tokenOf(networkId, asset)!, amount: amount.toFixed(6) }
          const [hash] = await chains[networkId].fund(address, [gift])
          firebase.write(`registrations/${address.toLowerCase()}/txHashes/${hash}`, provider)
        }
        return page(
          provider,
          html`${new Html(webViewBridge)}<p>Paid. <a href="zentavo://wallet/cash-in-success/${provider}">Back to the wallet</a></p>`
        )
      },
      'GET /providers/logos/:name': ({ params }) =>
        new Reply(
          200,
          html`<svg xmlns="http://www.w3.org/2000/svg" width="160" height="80" viewBox="0 0 80 40"><rect width="80" height="40" rx="8" fill="#213147"/><text x="40" y="24" font-family="sans-serif" font-size="12" text-anchor="middle" fill="#fff">${params.name}</text></svg>`
            .text,
          { 'content-type': 'image/svg+xml' }
        ),
    },
  }
}
