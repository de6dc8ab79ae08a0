import { publicClient } from 'src/chain/clients'
import { jumpstartEscrowAbi as abi } from 'src/jumpstart/escrowAbi'
import { currentState } from 'src/store/currentStore'
import type { StoreState } from 'src/store/StoreState'
import type { TokenTransfer } from 'src/transactions/feed/types'
import { TokenTransactionTypeV2, TransactionStatus } from 'src/transactions/types'
import { networkIdToNetwork } from 'src/web3/networks'
import { type Address, type Hex, parseEventLogs } from 'viem'

/** Whether this wallet has a deposit again that is gone. The escrow itself tells only that it is gone. */
export async function wasTakenBack(deposit: TokenTransfer, beneficiary: Address): Promise<boolean> {
  const client = publicClient[networkIdToNetwork[deposit.networkId]]
  const receipts = await Promise.all(
    possibleReturns(currentState(), deposit).map((hash) => client.getTransactionReceipt({ hash }))
  )
  const logs = receipts.flatMap((receipt) => receipt.logs)
  return (
    parseEventLogs({ abi, eventName: 'ERC20Reclaimed', args: { beneficiary }, logs }).length > 0
  )
}

/**
 * Payments of the same amount from the same escrow. Whoever sees a deposit in the feed has loaded all newer
 * ones, but of the legacy feed only the first page is in the state.
 */
export function possibleReturns(
  { transactions, transactionFeedV2Api }: StoreState,
  { networkId, address, amount }: TokenTransfer
): Hex[] {
  const known = [
    ...transactions.standbyTransactions,
    ...transactions.feedFirstPage,
    ...(transactionFeedV2Api.transactions ?? []),
    ...(transactions.transactionsByNetworkId[networkId] ?? []),
  ]
  const hashes = known.flatMap((each) =>
    each.type === TokenTransactionTypeV2.Received &&
    each.status === TransactionStatus.Complete &&
    each.networkId === networkId &&
    each.address.toLowerCase() === address.toLowerCase() &&
    each.amount.tokenId === amount.tokenId &&
    Number(each.amount.value) === -Number(amount.value)
      ? [each.transactionHash as Hex]
      : []
  )
  return [...new Set(hashes)]
}
