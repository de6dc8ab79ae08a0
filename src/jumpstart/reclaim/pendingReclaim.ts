import { useState } from 'react'
import { useSelector } from 'src/store/hooks'
import { allStandbyTransactionsSelector } from 'src/transactions/selectors'
import { TransactionStatus } from 'src/transactions/types'

/** The id of a reclaim's record. It names the deposit, so that the record is found also after a restart. */
export const reclaimContextId = (depositTxHash: string, reclaimTxHash: string) =>
  `${depositTxHash}/${reclaimTxHash}`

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
