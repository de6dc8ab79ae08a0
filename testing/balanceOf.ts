import type { Services } from 'services/start'
import { type NetworkId, tokensOf } from 'services/tokens'
import { type Address, encodeFunctionData, erc20Abi, formatUnits, type Hex } from 'viem'

/** What the chain says an address holds of a token with a contract, in whole tokens. */
export async function balanceOf(
  { chains }: Services,
  owner: string,
  symbol = 'cUSD',
  networkId: NetworkId = 'celo-alfajores'
) {
  const { address: to, decimals } = tokensOf(networkId).find((token) => token.symbol === symbol)!
  const data = encodeFunctionData({
    abi: erc20Abi,
    functionName: 'balanceOf',
    args: [owner as Address],
  })
  const units = await chains[networkId].request<Hex>('eth_call', [{ to, data }, 'latest'])
  return Number(formatUnits(BigInt(units), decimals))
}
