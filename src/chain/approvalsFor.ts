import { publicClient } from 'src/chain/clients'
import type { BaseTransaction } from 'src/chain/types'
import { type NetworkId, networkIdToNetwork } from 'src/web3/networks'
import { type Address, encodeFunctionData, erc20Abi } from 'viem'

interface Spending {
  networkId: NetworkId
  token: Address
  owner: Address
  spender: Address
  /** In the token's smallest unit. */
  amount: bigint
}

/** Nobody has its key, so nobody has allowed it anything. No address costs more gas to name. */
const NOBODY: Address = `0x${'ff'.repeat(20)}`

/**
 * An approval of just that amount, or none when the spender may take it already. What is left of an earlier
 * one is first set to zero, for Tether on Ethereum refuses to change it to anything else.
 */
export async function approvalsFor(spending: Spending): Promise<BaseTransaction[]> {
  const { networkId, token, owner, spender, amount } = spending
  const client = publicClient[networkIdToNetwork[networkId]]
  const allowance = await client.readContract({
    address: token,
    abi: erc20Abi,
    functionName: 'allowance',
    args: [owner, spender],
  })
  if (allowance >= amount) return []
  const approve = (to: Address, units: bigint) => ({
    from: owner,
    to: token,
    data: encodeFunctionData({ abi: erc20Abi, functionName: 'approve', args: [to, units] }),
  })
  const approval = approve(spender, amount)
  if (allowance === 0n) return [approval]
  // No node can estimate the approval itself before the other one is mined.
  const { data } = approve(NOBODY, amount)
  const gas = await client.estimateGas({ account: owner, to: token, data })
  return [approve(spender, 0n), { ...approval, gas }]
}
