import type { BaseTransaction } from 'src/chain/types'
import type { TokenInfo } from 'src/tokens/types'
import { type Address, decodeFunctionData, erc20Abi, toFunctionSelector } from 'viem'

const selectorOf = ({ data }: Pick<BaseTransaction, 'data'>) => data?.slice(0, 10)

const APPROVE = toFunctionSelector('approve(address,uint256)')

/** Of the calls that give tokens away, now or later. */
const givingSelectors = [
  APPROVE,
  ...[
    'increaseAllowance(address,uint256)',
    'transfer(address,uint256)',
    'transferFrom(address,address,uint256)',
    // Celo's stablecoins, ERC-677 and ERC-777
    'transferWithComment(address,uint256,string)',
    'transferAndCall(address,uint256,bytes)',
    'send(address,uint256,bytes)',
    // Collectibles
    'setApprovalForAll(address,bool)',
    'safeTransferFrom(address,address,uint256)',
    'safeTransferFrom(address,address,uint256,bytes)',
    'safeTransferFrom(address,address,uint256,uint256,bytes)',
    'safeBatchTransferFrom(address,address,uint256[],uint256[],bytes)',
    // Permit2, which many dapps have approved for all that the wallet holds
    'approve(address,address,uint160,uint48)',
    'transferFrom(address,address,uint160,address)',
  ].map(toFunctionSelector),
]

/** By the selector alone, for old contracts also take arguments that are cut short. */
export const givesTokens = (transaction: Pick<BaseTransaction, 'data'>) =>
  givingSelectors.some((selector) => selector === selectorOf(transaction))

/** The spender and the amount, when the transaction approves one. */
export function readApproval(transaction: BaseTransaction) {
  if (selectorOf(transaction) !== APPROVE) return undefined
  const { args } = decodeFunctionData({ abi: erc20Abi, data: transaction.data! })
  const [spender, amount] = args as [Address, bigint]
  return { spender, amount }
}

/**
 * Throws when transactions that a service has built would approve and send more than this, in smallest units,
 * or anything but this token.
 */
export function checkTaken(
  transactions: BaseTransaction[],
  most = 0n,
  token?: Pick<TokenInfo, 'address' | 'isNative'>
) {
  let taken = 0n
  for (const transaction of transactions) {
    const { to, value = 0n } = transaction
    const approval = readApproval(transaction)
    const isOfToken = to.toLowerCase() === token?.address?.toLowerCase()
    if (approval ? !isOfToken : givesTokens(transaction)) {
      throw new Error('The transactions give away another token than was asked')
    }
    if (value && !token?.isNative) throw new Error('The transactions send the native token')
    taken += value + (approval?.amount ?? 0n)
  }
  if (taken > most) throw new Error('The transactions take more than was asked')
}
