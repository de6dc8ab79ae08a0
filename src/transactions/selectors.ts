import { createSelector } from '@reduxjs/toolkit'
import { experiments } from 'src/platform/experiments'
import type { StoreState } from 'src/store/StoreState'
import { getSupportedNetworkIdsForApprovalTxsInHomefeed } from 'src/tokens/supportedNetworks'
import {
  type ListedStandbyTransaction,
  type StandbyTransaction,
  TokenTransactionTypeV2,
  TransactionStatus,
} from 'src/transactions/types'
import type { NetworkId } from 'src/web3/networks'

const { Pending, Complete } = TransactionStatus

export const allStandbyTransactionsSelector = (state: StoreState) =>
  state.transactions.standbyTransactions

export const isPayingSelector = (state: StoreState) => state.transactions.paymentUnderWay !== null

/**
 * Approvals are shown only on the networks that the remote configuration names. A selector that calls
 * this has that configuration's version among its inputs.
 */
function withoutHiddenApprovals<T extends { type: TokenTransactionTypeV2; networkId: NetworkId }>(
  transactions: readonly T[]
): T[] {
  const networkIds = getSupportedNetworkIdsForApprovalTxsInHomefeed()
  return transactions.filter(
    ({ type, networkId }) =>
      type !== TokenTransactionTypeV2.Approval || networkIds.includes(networkId)
  )
}

const standbyTransactionsSelector = createSelector(
  [allStandbyTransactionsSelector, experiments.version],
  (standbyTransactions) => withoutHiddenApprovals(standbyTransactions)
)

/** Its block and its fees are known when it is mined. */
export const standByTransactionToTokenTransaction = (
  standby: StandbyTransaction
): ListedStandbyTransaction => ({
  ...standby,
  block: standby.block ?? '',
  fees: standby.fees ?? [],
})

export const pendingStandbyTransactionsSelector = createSelector(
  [standbyTransactionsSelector],
  (standbyTransactions) =>
    standbyTransactions
      .filter(({ status }) => status === Pending)
      .map(standByTransactionToTokenTransaction)
)

export const confirmedStandbyTransactionsSelector = createSelector(
  [standbyTransactionsSelector],
  (standbyTransactions) =>
    standbyTransactions.filter(
      (standby): standby is ListedStandbyTransaction => standby.status !== Pending
    )
)

export const transactionsByNetworkIdSelector = (state: StoreState) =>
  state.transactions.transactionsByNetworkId

export const transactionsSelector = createSelector(
  [transactionsByNetworkIdSelector, experiments.version],
  (transactionsByNetworkId) =>
    withoutHiddenApprovals(
      Object.values(transactionsByNetworkId)
        .flat()
        .sort((a, b) => b.timestamp - a.timestamp)
    )
)

type HashesByNetworkId = { [networkId in NetworkId]?: Set<string> }

const hashesWithStatusSelector = (wanted: TransactionStatus) =>
  createSelector(
    [transactionsByNetworkIdSelector],
    (transactionsByNetworkId): HashesByNetworkId =>
      Object.fromEntries(
        Object.entries(transactionsByNetworkId).map(([networkId, transactions]) => [
          networkId,
          new Set(
            transactions
              .filter(({ status }) => status === wanted)
              .map(({ transactionHash }) => transactionHash)
          ),
        ])
      )
  )

export const pendingTxHashesByNetworkIdSelector = hashesWithStatusSelector(Pending)
export const completedTxHashesByNetworkIdSelector = hashesWithStatusSelector(Complete)

/** The hashes of all that is on standby, whatever its status. */
export const pendingStandbyTxHashesByNetworkIdSelector = createSelector(
  [standbyTransactionsSelector],
  (standbyTransactions) => {
    const hashes: HashesByNetworkId = {}
    for (const { networkId, transactionHash } of standbyTransactions) {
      hashes[networkId] ??= new Set()
      hashes[networkId].add(transactionHash)
    }
    return hashes
  }
)

export const feedFirstPageSelector = (state: StoreState) => state.transactions.feedFirstPage
