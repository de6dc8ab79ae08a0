import BigNumber from 'bignumber.js'
import { useState } from 'react'
import { useSelector } from 'src/store/hooks'
import type { TokenTransfer } from 'src/transactions/feed/types'
import { allStandbyTransactionsSelector } from 'src/transactions/selectors'
import { TokenTransactionTypeV2, TransactionStatus } from 'src/transactions/types'

/** The id of a reclaim's record. It names the deposit, so that the record is found also after a restart. */
export const reclaimContextId = (depositTxHash: string, reclaimTxHash: string) =>
  `${depositTxHash}/${reclaimTxHash}`

/** What a transfer's details are about: for a reclaim that has failed, the deposit that can still be taken back. */
export function useSubject(transfer: TokenTransfer): TokenTransfer {
  const { type, status, transactionHash, amount } = transfer
  const id = useSelector(
    (state) =>
      allStandbyTransactionsSelector(state).find((each) => each.transactionHash === transactionHash)
        ?.context.id
  )
  const isFailedReclaim =
    type === TokenTransactionTypeV2.Received && status === TransactionStatus.Failed
  if (!isFailedReclaim || !id) return transfer
  return {
    ...transfer,
    type: TokenTransactionTypeV2.Sent,
    status: TransactionStatus.Complete,
    transactionHash: id.split('/')[0]!,
    amount: { ...amount, value: new BigNumber(amount.value).negated().toFixed() },
  }
}

/**
 * Whether a reclaim that was sent before the screen opened may still be mined: a second one could only
 * revert, and cost its fee.
 */
export function useAwaitsEarlierReclaim(depositTxHash: string) {
  const pending = useSelector((state) =>
    allStandbyTransactionsSelector(state).find(
      ({ context, transactionHash, status }) =>
        status === TransactionStatus.Pending &&
        context.id === reclaimContextId(depositTxHash, transactionHash)
    )
  )
  const [earlier] = useState(pending?.context.id)
  return !!pending && pending.context.id === earlier
}
