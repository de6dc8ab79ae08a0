import { publicClient } from 'src/chain/clients'
import type { BaseTransaction } from 'src/chain/types'
import { type NetworkId, networkIdToNetwork } from 'src/web3/networks'
import { type Address, encodeFunctionData, erc20Abi } from 'viem'
import { readContract } from 'viem/actions'

interface Spending {
  networkId: NetworkId
  token: Address
  owner: Address
  spender: Address
  /** In the token's smallest unit. */
  amount: bigint
}

/** An approval of just that amount, or none when the spender may take it already. */
export async function approvalsFor(spending: Spending): Promise<BaseTransaction[]> {
  const { networkId, token, owner, spender, amount } = spending
  const allowance = await readContract(publicClient[networkIdToNetwork[networkId]], {
    address: token,
    abi: erc20Abi,
    functionName: 'allowance',
    args: [owner, spender],
  })
  if (allowance >= amount) return []
  const args = [spender, amount] as const
  const data = encodeFunctionData({ abi: erc20Abi, functionName: 'approve', args })
  return [{ from: owner, to: token, data }]
}
