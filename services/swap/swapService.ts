/*
 * Offers quotes over HTTP, completes swaps across networks and describes swaps for the feed. A
 * cross-network quote marks its selling network as watched; a timer then reads the history of
 * watched networks, notes each successful `bridge` call as an order and, after a delay, sends the
 * matching `payOut` on the buying network. The orders link both halves by hash, which the feed
 * uses to tell pending from complete. Settings, quote times and orders are held through `keep`,
 * while the timer and the running look live only in this closure.
 */
import { type Address, decodeFunctionData, encodeFunctionData, type Hex, isAddress } from 'viem'
import { feedService } from '../api/feed'
import { FAUCET } from '../chains/consts'
import type { ChainTransaction } from '../chains/history'
import { html } from '../html'
import { Refusal, type Routes } from '../http'
import type { World } from '../service'
import {
  knownNetwork,
  type NetworkId,
  nativeTokenOf,
  networkIds,
  tokenId,
  tokens,
  tokensOf,
} from '../tokens'
import { addressOf, EXCHANGE, exchangeAbi, exchangeContracts, quote } from './exchange'

/** All in ms. */
const PAYOUT_DELAY = 15_000
const LOOK_INTERVAL = 500
/** How long after a quote its chain is watched for the order. */
const QUOTE_LIFE = 24 * 3600_000

/** What a transaction asked of the exchange, if anything. */
function tradeOf({ to, input }: ChainTransaction, networkId: NetworkId) {
  // A plain string comparison: it counts on `to` being in lower case, as EXCHANGE is.
  if (to !== EXCHANGE) return undefined
  // Decoded addresses come in mixed case, the listed ones are compared in lower case. The zero
  // address finds the native token.
  const tokenAt = (address: Address) =>
    tokensOf(networkId).find((token) => addressOf(token) === address.toLowerCase())
  try {
    // Throws on input that fits no function of the ABI; such a transaction counts as no trade.
    const { functionName, args } = decodeFunctionData({ abi: exchangeAbi, data: input })
    if (functionName !== 'swap' && functionName !== 'bridge') return undefined
    const sell = tokenAt(args[0])
    // A swap names what it buys by address on the same network, a bridge by token id, which is
    // looked up across all networks. An undefined fee is how the callers tell a swap from a
    // bridge.
    const [buy, buyAmount, fee] =
      functionName === 'swap'
        ? [tokenAt(args[2]), args[3], undefined]
        : [tokens.find((token) => tokenId(token) === args[3]), args[4], args[2]]
    return sell && buy && { sell, sellAmount: args[1], buy, buyAmount, fee }
  } catch {
    return undefined
  }
}

/** Quotes, the exchange that honours them, and the payouts of swaps across networks. */
export function swapService({ chains, histories, keep, use }: World) {
  const settings = keep('swapSettings', { payoutDelay: PAYOUT_DELAY })
  /** When a swap out of each network was last quoted. */
  const quotedAt = keep('swapQuotedAt', new Map<NetworkId, number>())
  /** By the hash of the first half. */
  const orders = keep('swapOrders', new Map<Hex, { seenAt: number; payout?: Hex }>())
  let timer: ReturnType<typeof setInterval> | undefined
  let looking: Promise<unknown> | undefined

  // Goes through the whole history at each look. What keeps an order from being paid again is its
  // entry in `orders`, not the place in the history.
  async function payOutOrdersOf(networkId: NetworkId) {
    for (const transaction of await histories[networkId].all()) {
      const trade = transaction.succeeded && tradeOf(transaction, networkId)
      if (!trade || trade.fee === undefined) continue
      // The delay counts from the first look that sees the transaction, not from its block. Seen
      // at second 100 with a delay of 15, it is paid at the first look from second 115 on.
      const order = orders.get(transaction.hash) ?? { seenAt: Date.now() }
      orders.set(transaction.hash, order)
      if (order.payout || Date.now() < order.seenAt + settings.payoutDelay) continue
      // The payout happens on the network of the bought token and goes to the sender of the first
      // half.
      const chain = chains[trade.buy.networkId]
      const data = encodeFunctionData({
        abi: exchangeAbi,
        functionName: 'payOut',
        args: [addressOf(trade.buy), transaction.from, trade.buyAmount],
      })
      // The hash is stored only once the request has succeeded. If it throws, the order stays open
      // and is tried again.
      order.payout = await chain.request<Hex>('eth_sendTransaction', [
        { from: FAUCET, to: EXCHANGE, data },
      ])
      await chain.mine()
    }
  }

  function look() {
    // Networks without a recent cross-network quote are skipped, which spares reading their
    // histories twice a second.
    const watched = [...quotedAt].filter(([, time]) => Date.now() < time + QUOTE_LIFE)
    // What fails is tried again at the next look.
    looking ??= Promise.allSettled(watched.map(([id]) => payOutOrdersOf(id))).then(() => {
      looking = undefined
    })
  }

  async function isPaidOut(hash: Hex, on: NetworkId) {
    // Before the payout is sent this is undefined, which matches no hash, so the answer is false.
    const payout = orders.get(hash)?.payout
    return (await histories[on].all()).some((mined) => mined.hash === payout && mined.succeeded)
  }

  use(feedService).describe(async ({ transaction, networkId, address, amount }) => {
    const { hash, from, succeeded } = transaction
    // The swap's own row tells of its payout.
    if (transaction.to === EXCHANGE && from === FAUCET) return null
    // Only the wallet that sent the transaction sees it as a swap.
    const trade = from === address && tradeOf(transaction, networkId)
    if (!trade) return undefined
    const amounts = {
      outAmount: amount(trade.sell, trade.sellAmount),
      inAmount: amount(trade.buy, trade.buyAmount),
    }
    // A swap within one network is settled in its own transaction, so there is no payout to wait
    // for.
    if (trade.fee === undefined) return { type: 'SWAP_TRANSACTION', metadata: {}, ...amounts }
    const type = 'CROSS_CHAIN_SWAP_TRANSACTION'
    // A failed first half never becomes an order, so it must not be shown as pending.
    if (!succeeded) return { type, ...amounts }
    // The status is worked out at each read, so a pending row turns complete once the payout is
    // mined.
    return {
      type,
      ...amounts,
      status: (await isPaidOut(hash, trade.buy.networkId)) ? 'Complete' : 'Pending',
      fees: [{ type: 'CROSS_CHAIN_FEE', amount: amount(nativeTokenOf(networkId), trade.fee) }],
    }
  })

  const routes: Routes = {
    'GET /api/getSwapQuote': ({ query }) => {
      const [sell, buy] = ['sell', 'buy'].map((side) =>
        tokensOf(knownNetwork(query.get(`${side}NetworkId`))).find((token) =>
          query.get(`${side}IsNative`) === 'true'
            ? token.isNative
            : token.address === query.get(`${side}Token`)?.toLowerCase()
        )
      )
      const user = query.get('userAddress') ?? ''
      // If a request gives both amounts, the sold one counts.
      const fixed = query.has('sellAmount') ? 'sellAmount' : 'buyAmount'
      const units = query.get(fixed) ?? ''
      const slippagePercentage = query.get('slippagePercentage') ?? ''
      // Addresses pass without a check of their checksum. The digits-only test also turns away an
      // empty or negative amount, and keeps BigInt below from throwing.
      if (
        !isAddress(user, { strict: false }) ||
        !/^\d+$/.test(units) ||
        !/^\d+(\.\d+)?$/.test(slippagePercentage)
      ) {
        throw new Refusal(400, 'An address, an amount and a slippage are needed')
      }
      const enableAppFee = query.get('enableAppFee') === 'true'
      // A token that isn't found ends in the same 404 as a trade without terms.
      const terms =
        sell &&
        buy &&
        quote({ sell, buy, user, [fixed]: BigInt(units), slippagePercentage, enableAppFee })
      if (!terms) throw new Refusal(404, 'No quote available')
      const isCrossChain = terms.swapType === 'cross-chain'
      // Without this mark the timer would not look at the network, and the order would not be paid
      // out.
      if (isCrossChain) quotedAt.set(sell.networkId, Date.now())
      return {
        unvalidatedSwapTransaction: {
          ...terms,
          ...(isCrossChain && { estimatedDuration: Math.ceil(settings.payoutDelay / 1000) }),
        },
        details: { swapProvider: 'local' },
      }
    },
    'POST /test/exchange': async ({ json }) => {
      const { payoutDelay, state } = json<{ payoutDelay?: number; state?: 'open' | 'closed' }>()
      // A missing delay keeps the present one; 0 is a valid value and pays at the first look.
      settings.payoutDelay = payoutDelay ?? settings.payoutDelay
      if (!state) return {}
      const data = encodeFunctionData({
        abi: exchangeAbi,
        functionName: 'setClosed',
        args: [state === 'closed'],
      })
      // Each network has an exchange of its own, so the state is set and mined on all of them
      // before the answer is given.
      await Promise.all(
        networkIds.map(async (id) => {
          await chains[id].request('eth_sendTransaction', [{ from: FAUCET, to: EXCHANGE, data }])
          await chains[id].mine()
        })
      )
      return { message: `The exchange is ${state}.` }
    },
  }

  return {
    routes,
    contracts: exchangeContracts,
    gates: { allow_cross_chain_swaps: true, show_swap_token_filters: true },
    configs: {
      swap_config: {
        popularTokenIds: tokens
          .filter(({ symbol }) => ['CELO', 'cUSD', 'ETH'].includes(symbol))
          .map(tokenId),
      },
    },
    remoteConfig: { showSwapMenuInDrawerMenu: 'true' },
    section: {
      title: 'Exchange',
      // Built at each request, so it shows the delay as it is set now.
      body: () => html`
        <p>Large swaps get a worse price. One across networks is paid out after ${settings.payoutDelay / 1000} seconds. While the exchange is closed, swaps revert.</p>
        <form action="/test/exchange">
          <label>State <select name="state"><option>closed</option><option>open</option></select></label>
          <button>Set</button>
        </form>`,
    },
    start: () => {
      // Ends an earlier timer first, so that a second start doesn't leave two running.
      clearInterval(timer)
      timer = setInterval(look, LOOK_INTERVAL)
    },
    // Hands back the look that is under way, so that the caller can wait for it before the chains
    // are stopped.
    stop: () => {
      clearInterval(timer)
      return looking
    },
    /** For stand-ins that swap on their way. */
    quote,
  }
}
