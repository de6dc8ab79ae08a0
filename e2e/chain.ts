import { type Address, createPublicClient, custom, erc20Abi, formatUnits } from 'viem'
import type { Services } from '../services/start'
import { EXCHANGE } from '../services/swap/exchange'
import { type NetworkId, tokensOf } from '../services/tokens'

/** What a local chain knows of an address. */
export function chainOf(services: Services, networkId: NetworkId, owner: string) {
  const client = createPublicClient({
    transport: custom({
      request: ({ method, params }) => services.chains[networkId].request(method, params),
    }),
  })
  const token = (symbol: string) => tokensOf(networkId).find((one) => one.symbol === symbol)!
  const erc20 = (symbol: string) => ({ abi: erc20Abi, address: token(symbol).address! })
  const address = owner as Address
  /** In the token's smallest unit. */
  const units = (symbol: string) =>
    token(symbol).address
      ? client.readContract({ ...erc20(symbol), functionName: 'balanceOf', args: [address] })
      : client.getBalance({ address })
  return {
    units,
    sent: () => client.getTransactionCount({ address }),
    allowance: (symbol: string) =>
      client.readContract({
        ...erc20(symbol),
        functionName: 'allowance',
        args: [address, EXCHANGE],
      }),
    balance: async (symbol: string) =>
      Number(formatUnits(await units(symbol), token(symbol).decimals)),
  }
}
