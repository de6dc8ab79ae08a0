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
  return {
    sent: () => client.getTransactionCount({ address }),
    allowance: (symbol: string) =>
      client.readContract({
        ...erc20(symbol),
        functionName: 'allowance',
        args: [address, EXCHANGE],
      }),
    async balance(symbol: string) {
      const call = { ...erc20(symbol), functionName: 'balanceOf', args: [address] } as const
      return Number(formatUnits(await client.readContract(call), token(symbol).decimals))
    },
  }
}
