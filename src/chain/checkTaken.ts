import type { BaseTransaction } from 'src/chain/types'
import type { TokenInfo } from 'src/tokens/types'
import { decodeFunctionData, parseAbi } from 'viem'

/** The calls that give tokens away, now or later. */
const abi = parseAbi([
  'function approve(address spender, uint256 amount)',
  'function increaseAllowance(address spender, uint256 amount)',
  'function setApprovalForAll(address operator, bool isAllowed)',
  'function transfer(address to, uint256 amount)',
  'function transferFrom(address from, address to, uint256 amount)',
  'function safeTransferFrom(address from, address to, uint256 id)',
])

function givingCall({ data }: Pick<BaseTransaction, 'data'>) {
  try {
    return data && decodeFunctionData({ abi, data })
  } catch {
    return undefined
  }
}

export const givesTokens = (transaction: Pick<BaseTransaction, 'data'>) => !!givingCall(transaction)

/** The spender and the amount, when the transaction approves one. */
export function readApproval(transaction: BaseTransaction) {
  const call = givingCall(transaction)
  if (call?.functionName !== 'approve') return undefined
  const [spender, amount] = call.args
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
