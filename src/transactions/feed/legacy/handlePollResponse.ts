import { vibrateSuccess } from 'src/platform/haptics'
import { currentState, dispatch } from 'src/store/currentStore'
import { trackCrossChainSwapSuccess } from 'src/transactions/feed/trackCrossChainSwapSuccess'
import {
  completedTxHashesByNetworkIdSelector,
  pendingStandbyTxHashesByNetworkIdSelector,
  pendingTxHashesByNetworkIdSelector,
  transactionsByNetworkIdSelector,
} from 'src/transactions/selectors'
import { updateTransactions } from 'src/transactions/slice'
import {
  type TokenTransaction,
  TokenTransactionTypeV2,
  TransactionStatus,
} from 'src/transactions/types'
import type { NetworkId } from 'src/web3/networks'

/** The one in which all amounts of a page are valued. */
const currencyOf = (page?: TokenTransaction[]) =>
  /"currencyCode":"(\w+)"/.exec(JSON.stringify(page ?? []))?.[1]

/** Hands a network's first page to the state when it brings news, and makes that felt. */
export function handlePollResponse(networkId: NetworkId, transactions: TokenTransaction[]) {
  const state = currentState()
  const completed = completedTxHashesByNetworkIdSelector(state)[networkId]
  const pending = pendingTxHashesByNetworkIdSelector(state)[networkId]
  const standby = pendingStandbyTxHashesByNetworkIdSelector(state)[networkId]

  // The next start shows what is stored, which may be from before the user chose another currency.
  const currency = currencyOf(transactions)
  let hasNews =
    !!currency && currency !== currencyOf(transactionsByNetworkIdSelector(state)[networkId])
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
