/*
 * Plays the shops where a wallet buys or sells tokens for money. A search yields offers, and each
 * quote in them opens an order whose id leads to the checkout page. A purchase is paid there by a
 * button, and `payOut` then moves tokens on the chain; a sale shows a deposit address and is
 * judged by what the history says has arrived. Coinbase is listed without a quote, and its order
 * is opened from the query of its own page. The `orders` map ties these requests together, so an
 * id that isn't in it leads nowhere.
 */
import { randomBytes, randomUUID } from 'node:crypto'
import { type Address, encodeFunctionData, erc20Abi, isAddress, parseUnits, toHex } from 'viem'
import { Html, html, page } from '../html'
import { Refusal, Reply } from '../http'
import { priceAt } from '../prices'
import { exchangeRate } from '../rates'
import type { Service, World } from '../service'
import { type NetworkId, nativeTokenOf, networkIds, networks, type Token, tokens } from '../tokens'
import { firebaseService } from '../vendors/firebase'
import { webViewBridge } from '../webViewBridge'

/**
 * `depositAddress` also tells the two kinds apart: `checkout` and the payment route take an order
 * that has one for a sale.
 */
interface Order {
  provider: string
  address: Address
  networkId: NetworkId
  asset: string
  /** In whole tokens. */
  amount: number
  /**
   * The money with its currency, as text for the page, such as "19.8 USD".
   */
  price: string
  /** Where the seller sends the tokens. A purchase has none. */
  depositAddress?: Address
  /** Where the wallet is open, if it is in a browser. */
  wallet?: string
  isPaid?: boolean
}

/**
 * A purchase is reckoned from `fiatAmount`, a sale from `digitalAssetAmount`.
 */
interface Search {
  userLocation?: { countryCodeAlpha2: string | null }
  walletAddress: string
  fiatCurrency: string
  digitalAsset: string
  fiatAmount: number
  digitalAssetAmount: number
  txType: 'buy' | 'sell'
  networkId: NetworkId
}

const SIMPLEX = 'Simplex'
const COINBASE = 'Coinbase'

/** `share` is what a shop keeps. Without `countries` it serves all. */
const shops = [
  { name: SIMPLEX, paymentMethod: 'Card', share: 0.04, cashOut: false },
  { name: 'Cardshop', paymentMethod: 'Card', share: 0.05, cashOut: true },
  { name: 'Bankshop', paymentMethod: 'Bank', share: 0.01, cashOut: true },
  {
    name: 'Airshop',
    paymentMethod: 'Airtime',
    share: 0.1,
    cashOut: false,
    countries: ['KE', 'NG'],
    extraReqs: { mobileCarrier: 'Village Mobile' },
  },
]

const COINBASE_APP_ID = 'localCoinbaseApp'
/** The feed knows Coinbase Pay by its sender (`coinbasePayAddresses` of data/firebase.json). */
const COINBASE_SENDER: Address = '0x000000000000000000000000000000000000c0b5'

const cents = (value: number) => Math.round(value * 100) / 100
/**
 * Only the token's symbol is put in capitals, so `asset` must come that way: "CUSD" finds cUSD,
 * but "cUSD" finds nothing.
 */
const tokenOf = (networkId: string, asset: string) =>
  tokens.find((token) => token.networkId === networkId && token.symbol.toUpperCase() === asset)
/**
 * The token's present price times the rate, so without a rate it is in USD.
 */
const unitPrice = (token: Token, rate = 1) => rate * Number(priceAt(token, Date.now(), Date.now()))
const shopPage = (title: string, body: Html) => page(title, html`${new Html(webViewBridge)}${body}`)

/**
 * What a shop has in common with Coinbase. `offers` replaces `cashOut` and `restricted` for the
 * shops.
 */
const listing = (name: string, paymentMethod: string, origin: string) => ({
  name,
  paymentMethods: [paymentMethod],
  logo: `${origin}/providers/icons/${name}`,
  logoWide: `${origin}/providers/logos/${name}`,
  cashIn: true,
  cashOut: false,
  restricted: false,
  unavailable: false,
})

/**
 * The baseline lies 0.35 of the font size below the middle, which centres the letters by eye: size
 * 22 gives y = 27.7.
 */
const picture = (width: number, text: string, size: number) =>
  new Reply(
    200,
    html`<svg xmlns="http://www.w3.org/2000/svg" width="${2 * width}" height="80" viewBox="0 0 ${width} 40"><rect width="${width}" height="40" rx="8" fill="#213147"/><text x="50%" y="${20 + size * 0.35}" font-family="sans-serif" font-size="${size}" text-anchor="middle" fill="#fff">${text}</text></svg>`
      .text,
    { 'content-type': 'image/svg+xml' }
  )

/** Exchanges, and providers with pages of their own: a purchase is paid out on the chain, a sale is seen there. */
export function providersService({ chains, histories, keep, use }: World): Service {
  const orders = keep('providerOrders', new Map<string, Order>())
  const firebase = use(firebaseService)

  const open = (order: Order) => {
    const id = randomUUID()
    orders.set(id, order)
    return id
  }
  const orderOf = (id?: string | null) => {
    const order = orders.get(id ?? '')
    if (!order) throw new Refusal(404, 'No such order')
    return order
  }

  // Opens an order for each shop that gives a quote, whether or not the user picks it. An unknown
  // token or currency or an invalid address gives an empty list and not an error.
  function offers(search: Search, origin: string, wallet?: string) {
    const { walletAddress: address, fiatCurrency: currency, networkId } = search
    const asset = search.digitalAsset
    const token = tokenOf(networkId, asset)
    const rate = exchangeRate('USD', currency)
    if (!token || !rate || !isAddress(address)) return []
    const isSale = search.txType === 'sell'
    const each = unitPrice(token, rate)
    const worth = isSale ? cents(search.digitalAssetAmount * each) : search.fiatAmount

    const quoted = shops.map(({ name, paymentMethod, share, cashOut, countries, extraReqs }) => {
      const country = search.userLocation?.countryCodeAlpha2 ?? ''
      // An unknown location counts as no country, so a shop with a list of countries is then
      // restricted.
      const restricted = !!countries && !countries.includes(country)
      const shop = { ...listing(name, paymentMethod, origin), cashOut, restricted }
      // Such a shop is still listed, but has neither a quote nor an order.
      if (restricted || (isSale && !cashOut) || worth <= 0) return shop

      // The fee is rounded first and the rest is taken from it, so both add up to `worth`. For 100
      // USD at 5 percent the fee is 5 and the rest 95, which buys 190 tokens at 0.50 each.
      const fiatFee = cents(worth * share)
      const rest = cents(worth - fiatFee)
      // Six decimals, because `payOut` sends the amount with just as many; the quote and the
      // payment then agree.
      const amount = isSale ? search.digitalAssetAmount : Number((rest / each).toFixed(6))
      const price = `${isSale ? rest : worth} ${currency}`
      // A new random address for each sale, so whatever arrives there belongs to this order.
      // `toHex` writes it in lower case, and `checkout` compares it in that form.
      const depositAddress = isSale ? toHex(randomBytes(20)) : undefined
      const order = { provider: name, address, networkId, asset, amount, price }
      const id = open({ ...order, depositAddress, wallet })
      const url = `${origin}/providers/payments/new?order=${id}`
      const returnedAmount = isSale ? rest : amount
      // Simplex has a quote of its own shape. Its `wallet_id` is the order's id, which
      // `processSimplexRequest` gets back and looks up.
      const quote =
        name === SIMPLEX
          ? {
              wallet_id: id,
              fiat_money: { total_amount: worth, base_amount: rest, currency },
              digital_money: { amount, currency: asset },
            }
          : [{ paymentMethod, digitalAsset: asset, fiatFee, returnedAmount, url, extraReqs }]
      return { ...shop, url, quote }
    })
    return [...quoted, listing(COINBASE, 'Coinbase', origin)]
  }

  // Shows a button for a purchase, and for a sale either the request for tokens or the news that
  // they have arrived.
  async function checkout(id: string | null) {
    const { provider, networkId, amount, asset, price, depositAddress } = orderOf(id)
    if (!depositAddress) {
      return shopPage(
        provider,
        html`<p>${amount} ${asset} for ${price}</p>
          <form method="post" action="/providers/orders/${id}"><button>Pay</button></form>`
      )
    }
    // Cannot be missing, since an order is opened only after its token was found.
    const token = tokenOf(networkId, asset)!
    // Adds up the arrivals anew at each load, so several transfers count together and nothing
    // about them is kept in the order. Failed transactions are left out. Tokens are compared as
    // objects, so a movement must hold the very object from `tokens`.
    const arrived = (await histories[networkId].all())
      .flatMap(({ succeeded, movements }) => (succeeded ? movements : []))
      .filter((moved) => moved.to === depositAddress && moved.token === token)
      .reduce((sum, { units }) => sum + units, 0n)
    // Compared in the token's smallest units: 20 tokens of 18 decimals need 20 * 10^18. More than
    // the asked amount is accepted too.
    return shopPage(
      provider,
      arrived >= parseUnits(amount.toFixed(6), token.decimals)
        ? html`<p>${amount} ${asset} have arrived, and ${price} are on their way to you.</p>`
        : html`<p>For ${price}, send ${amount} ${asset} on ${networks[networkId].name} to <code>${depositAddress}</code>, then reload this page.</p>`
    )
  }

  // Sends the bought tokens on the order's network. It doesn't look at `isPaid`, so the caller has
  // to make sure that it runs once.
  async function payOut({ provider, address, networkId, asset, amount }: Order) {
    const chain = chains[networkId]
    const token = tokenOf(networkId, asset)!
    const gift = { token, amount: amount.toFixed(6) }
    if (provider !== COINBASE) {
      // The hash is known only after the funding, so the note that links it to the provider comes
      // second.
      const [hash] = await chain.fund(address, [gift])
      firebase.write(`registrations/${address.toLowerCase()}/txHashes/${hash}`, provider)
      return
    }
    // Here the transfer itself must come from Coinbase's sender, by which the feed knows it. The
    // sender therefore first gets the tokens and 0.05 of the native token for gas, then passes the
    // tokens on.
    await chain.fund(COINBASE_SENDER, [gift, { token: nativeTokenOf(networkId), amount: '0.05' }])
    const units = parseUnits(gift.amount, token.decimals)
    const transfer = { abi: erc20Abi, functionName: 'transfer', args: [address, units] } as const
    // A native token travels as the value of the transaction; any other needs a call of `transfer`
    // on its contract.
    const call = token.isNative
      ? { to: address, value: toHex(units) }
      : { to: token.address, data: encodeFunctionData(transfer) }
    await chain.request('eth_sendTransaction', [{ from: COINBASE_SENDER, ...call }])
    // Puts the transfer in a block before the page says that it is paid.
    await chain.mine()
  }

  // Makes an order from the query of Coinbase's page. Only the first wallet, and its first network
  // and first asset, are used.
  function coinbaseOrder(query: URLSearchParams): Order {
    if (query.get('appId') !== COINBASE_APP_ID) throw new Refusal(403, 'Unknown app')
    const [{ address, supportedNetworks, assets }] = JSON.parse(query.get('destinationWallets')!)
    // The ids of networks begin with a short name and a hyphen, so "optimism" has to become "op"
    // to match, while "celo" finds "celo-alfajores" as it is.
    const network = supportedNetworks[0] === 'optimism' ? 'op' : supportedNetworks[0]
    const networkId = networkIds.find((id) => id.startsWith(`${network}-`))
    // Coinbase's symbol for CELO is CGLD. Other symbols are put in capitals for `tokenOf`.
    const asset = assets[0] === 'CGLD' ? 'CELO' : assets[0].toUpperCase()
    const token = networkId && tokenOf(networkId, asset)
    if (!token) throw new Refusal(400, 'No such asset on that network')
    const amount = Number(Number(query.get('presetCryptoAmount')).toFixed(6))
    // 2 percent more than the tokens are worth: 10 tokens at 1 USD cost 10.2 USD.
    const price = `${cents(1.02 * amount * unitPrice(token))} USD`
    return { provider: COINBASE, address, networkId, asset, amount, price }
  }

  // In the logo entries, `{origin}` has no dollar sign and stays in the value as text; with one it
  // would refer to a variable that `providersService` doesn't define.
  return {
    gates: { show_cash_in_token_filters: true },
    remoteConfig: { coinbasePayEnabled: 'true' },
    database: {
      'coinbasePay/appId': COINBASE_APP_ID,
      ...Object.fromEntries(
        shops.map(({ name }) => [`providerLogos/${name}`, `{origin}/providers/icons/${name}`])
      ),
    },
    routes: {
      'GET /api/getExchanges': ({ origin }) => [
        { name: 'Town Exchange', link: `${origin}/about/town-exchange` },
        { name: 'Harbour Exchange', link: `${origin}/about/harbour-exchange` },
      ],
      'POST /api/fetchProviders': ({ json, origin, headers }) =>
        offers(json<Search>(), origin, headers.origin),
      'POST /api/processSimplexRequest': ({ json, origin }) => {
        const id = json<{ simplexQuote?: { wallet_id: string } }>().simplexQuote?.wallet_id ?? ''
        if (!orders.has(id)) return { error: 'No such quote' }
        // The form submits itself as soon as it is loaded and so leads to the checkout of the
        // order.
        const form = html`<form action="${origin}/providers/payments/new"><input type="hidden" name="order" value="${id}"></form><script>document.forms[0].submit()</script>`
        return { paymentId: id, checkoutHtml: form.text }
      },
      'GET /buy/select-asset': ({ query }) => checkout(open(coinbaseOrder(query))),

      'GET /providers/payments/new': ({ query }) => checkout(query.get('order')),
      'POST /providers/orders/:id': async ({ params }) => {
        const order = orderOf(params.id)
        // In a sale the tokens come from the user, so there is nothing to pay out.
        if (order.depositAddress) throw new Refusal(400, 'That is a sale')
        if (!order.isPaid) {
          // Set before the wait, so a second click during the payment doesn't pay again; it just
          // gets the page. The order is the object in the map, so the mark holds for later
          // requests.
          order.isPaid = true
          await payOut(order)
        }
        // Simplex and Coinbase Pay open inside the wallet, which takes its own links there.
        const isOwnTab = order.wallet && order.provider !== SIMPLEX
        // Orders from Coinbase's page have no `wallet`, so they get the app's link like those of
        // Simplex. For other shops the origin of the search decides: a wallet in a browser gets a
        // link to itself.
        const link = `${isOwnTab ? order.wallet : 'zentavo://wallet'}/cash-in-success/${order.provider}`
        return shopPage(order.provider, html`<p>Paid. <a href="${link}">Back to the wallet</a></p>`)
      },
      'GET /providers/logos/:name': ({ params }) => picture(80, params.name!, 11),
      'GET /providers/icons/:name': ({ params }) => picture(40, params.name![0]!, 22),
    },
  }
}
