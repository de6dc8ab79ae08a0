import { publicClient } from 'src/chain/clients'
import type { Network } from 'src/web3/networks'
import { type Address, erc20Abi } from 'viem'

/** What the owner has of a token, in the token's smallest unit. */
export const erc20Balance = (network: Network, token: string, owner: string) =>
  publicClient[network].readContract({
    address: token as Address,
    abi: erc20Abi,
    functionName: 'balanceOf',
    args: [owner as Address],
  })
