import { useState } from 'react'
import { AppAnalytics } from 'src/analytics/AppAnalytics'
import { JumpstartEvents } from 'src/analytics/Events'
import { useAwaitsEarlierReclaim } from 'src/jumpstart/reclaim/pendingReclaim'
import { prepareReclaim } from 'src/jumpstart/reclaim/prepareReclaim'
import { possibleReturns } from 'src/jumpstart/reclaim/wasTakenBack'
import { jumpstartReclaimStatusSelector } from 'src/jumpstart/selectors'
import { jumpstartReclaimErrorDismissed, jumpstartReclaimStarted } from 'src/jumpstart/slice'
import { useReconnection } from 'src/networkInfo/useReconnection'
import { useDispatch, useSelector } from 'src/store/hooks'
import { feeCurrenciesSelector } from 'src/tokens/selectors'
import type { TokenTransfer } from 'src/transactions/feed/types'
import { useRenewal } from 'src/transactions/sending/useRenewal'
import { TokenTransactionTypeV2, TransactionStatus } from 'src/transactions/types'
import { Logger } from 'src/utils/Logger'
import { useAsync } from 'src/utils/useAsync'
import { walletAddressSelector } from 'src/web3/selectors'
import type { Address } from 'viem'

const TAG = 'JumpstartTransactionDetailsScreen'

export type ReclaimControls = ReturnType<typeof useReclaim>

/** Reads whether a deposit can be taken back, and follows its taking back. Nothing else needs either. */
export function useReclaim(transfer: TokenTransfer) {
  const { networkId, transactionHash: depositTxHash, amount: tokenAmount } = transfer
  const properties = { networkId, depositTxHash }
  const isDeposit =
    transfer.type === TokenTransactionTypeV2.Sent && transfer.status !== TransactionStatus.Failed
  const dispatch = useDispatch()
  const walletAddress = useSelector(walletAddressSelector) as Address
  const feeCurrencies = useSelector((state) => feeCurrenciesSelector(state, networkId))
  const status = useSelector((state) => jumpstartReclaimStatusSelector(state, depositTxHash))
  const awaitsEarlier = useAwaitsEarlierReclaim(depositTxHash) && status !== 'success'

  // Looks anew after each failure: somebody may have claimed first, and another try would only cost its fee.
  const [seen, setSeen] = useState({ status, failures: 0 })
  if (status !== seen.status) {
    setSeen({ status, failures: seen.failures + (status === 'error' ? 1 : 0) })
  }

  // After a start the feed may learn of the return only later.
  const returns = useSelector((state) => (isDeposit ? possibleReturns(state, transfer).length : 0))

  const load = useAsync(
    () =>
      isDeposit && !awaitsEarlier
        ? prepareReclaim(transfer, walletAddress, feeCurrencies)
        : undefined,
    [depositTxHash, awaitsEarlier, seen.failures, returns],
    {
      onSuccess(result) {
        if (!result) return
        AppAnalytics.track(JumpstartEvents.jumpstart_claim_status_fetch_success, {
          ...properties,
          claimed: result.claimed,
        })
      },
      onError(error) {
        AppAnalytics.track(JumpstartEvents.jumpstart_claim_status_fetch_error, properties)
        Logger.warn(TAG, 'Failed to fetch escrow data', error)
      },
    }
  )
  useReconnection(!!load.error, load.execute)
  const reclaimTx = load.result?.preparedTransaction
  const isOutdated = useRenewal(load.renew, !!reclaimTx)
  const isTakenBack = !!load.result?.isTakenBack || status === 'success'
  const isClaimed = !!load.result?.claimed || isTakenBack

  return {
    networkId,
    isDeposit,
    status,
    reclaimTx,
    isClaimed,
    isTakenBack,
    isBusy: load.loading || awaitsEarlier || status === 'loading',
    isPossible: !!reclaimTx && !isClaimed && status !== 'loading',
    isOutdated,
    /** The last try has failed, and another one may not. */
    hasFailed: status === 'error' && !!reclaimTx,
    loadHasFailed: !!load.error,
    loadAgain: () => void load.execute(),

    begin() {
      AppAnalytics.track(JumpstartEvents.jumpstart_reclaim_press, properties)
      if (status === 'error') dispatch(jumpstartReclaimErrorDismissed())
    },
    handleConfirmReclaim() {
      AppAnalytics.track(JumpstartEvents.jumpstart_reclaim_start, properties)
      if (!reclaimTx) return Logger.warn(TAG, 'Reclaim transaction is not set')
      dispatch(jumpstartReclaimStarted({ reclaimTx, networkId, tokenAmount, depositTxHash }))
    },
    dismissError() {
      AppAnalytics.track(JumpstartEvents.jumpstart_reclaim_dismiss_error, properties)
      dispatch(jumpstartReclaimErrorDismissed())
    },
  }
}
