import { publicClient } from 'src/chain/clients'
import type { Network } from 'src/web3/networks'
import { type Address, erc20Abi } from 'viem'

/** What the spender may take of the owner's, in the token's smallest unit. */
export const erc20Allowance = (
  network: Network,
  token: Address,
  owner: Address,
  spender: Address,
  blockTag?: 'pending'
) =>
  publicClient[network].readContract({
    address: token,
    abi: erc20Abi,
    functionName: 'allowance',
    args: [owner, spender],
    blockTag,
  })
