import { vibrateSuccess } from 'src/platform/haptics'
import { currentState, dispatch } from 'src/store/currentStore'
import { trackCrossChainSwapSuccess } from 'src/transactions/feed/trackCrossChainSwapSuccess'
import {
  completedTxHashesByNetworkIdSelector,
  pendingStandbyTxHashesByNetworkIdSelector,
  pendingTxHashesByNetworkIdSelector,
} from 'src/transactions/selectors'
import { updateTransactions } from 'src/transactions/slice'
import {
  type TokenTransaction,
  TokenTransactionTypeV2,
  TransactionStatus,
} from 'src/transactions/types'
import type { NetworkId } from 'src/web3/networks'

/** Hands a network's first page to the state when it brings news, and makes that felt. */
export function handlePollResponse(networkId: NetworkId, transactions: TokenTransaction[]) {
  const state = currentState()
  const completed = completedTxHashesByNetworkIdSelector(state)[networkId]
  const pending = pendingTxHashesByNetworkIdSelector(state)[networkId]
  const standby = pendingStandbyTxHashesByNetworkIdSelector(state)[networkId]

  let hasNews = false
  let hasCompletion = false
  for (const item of transactions) {
    const hash = item.transactionHash
    if (item.status === TransactionStatus.Complete) {
      hasCompletion ||= !completed?.has(hash)
      if (
        item.type === TokenTransactionTypeV2.CrossChainSwapTransaction &&
        (standby?.has(hash) || pending?.has(hash))
      ) {
        trackCrossChainSwapSuccess(item)
        hasNews = true
      }
    } else if (item.status === TransactionStatus.Pending) {
      hasNews ||= !pending?.has(hash)
    } else {
      // A cross-chain swap that failed on the target network gets no receipt here, so only this ends its wait.
      hasNews ||=
        item.type === TokenTransactionTypeV2.CrossChainSwapTransaction && !!standby?.has(hash)
    }
  }
  if (hasNews || hasCompletion) dispatch(updateTransactions({ networkId, transactions }))
  if (hasCompletion) vibrateSuccess()
}
