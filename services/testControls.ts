import type { Address } from 'viem'
import type { Chain } from './chains/chain'
import { type HttpServer, type Override, Refusal, Reply } from './http'
import type { Service } from './service'
import { type NetworkId, networkIds, tokensOf } from './tokens'

/** What tests do to the chains and the server. The other services have controls of their own. */
export function testControls(
  chains: Record<NetworkId, Chain>,
  server: () => HttpServer,
  reset: () => Promise<void>
): Service {
  const chainOf = (networkId: NetworkId) => {
    if (!networkIds.includes(networkId)) {
      throw new Refusal(400, `Unknown network ${networkId}`)
    }
    return chains[networkId]
  }

  return {
    routes: {
      'POST /test/reset': async () => {
        await reset()
        return new Reply(200)
      },

      /** {address, networkId, symbol, amount}; without a symbol all that a new wallet gets there. */
      'POST /test/fund': async ({ json }) => {
        const { address, networkId, symbol, amount } = json<{
          address: Address
          networkId: NetworkId
          symbol?: string
          amount?: string
        }>()
        const chain = chainOf(networkId)
        const token = tokensOf(networkId).find((token) => token.symbol === symbol)
        if (symbol && !token) {
          throw new Refusal(400, `No ${symbol} on ${networkId}`)
        }
        const gifts = token && [{ token, amount: amount ?? token.gift }]
        return { hashes: await chain.fund(address, gifts) }
      },

      /** {networkId, milliseconds}: how long transactions wait for their block from now on. */
      'POST /test/blockTime': ({ json }) => {
        const { networkId, milliseconds } = json<{ networkId: NetworkId; milliseconds: number }>()
        chainOf(networkId).blockTime = milliseconds
        return new Reply(200)
      },

      /**
       * {path, about, status, delay, body}: the next answer of a path, to a request that holds the text
       * `about`; a delay alone keeps the true one.
       */
      'POST /test/next': ({ json }) => {
        const { path, ...override } = json<Override & { path: string }>()
        server().overrideNext(path, override)
        return new Reply(200)
      },
    },
  }
}
