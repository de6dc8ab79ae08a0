import { publicClient } from 'src/chain/clients'
import type { Network } from 'src/web3/networks'
import { type Address, erc20Abi } from 'viem'

/** Nothing from a contract that has none, or doesn't say: some tokens don't. */
export const erc20Decimals = (network: Network, token: string) =>
  publicClient[network]
    .readContract({ address: token as Address, abi: erc20Abi, functionName: 'decimals' })
    .catch(() => undefined)
