import { createSelector } from '@reduxjs/toolkit'
import BigNumber from 'bignumber.js'
import { getRecentPayments } from 'src/send/selectors'
import { useSelector } from 'src/store/hooks'
import type { StoreState } from 'src/store/StoreState'
import { tokensByIdSelector } from 'src/tokens/selectors'
import type { TokenInfo } from 'src/tokens/types'
import { isPayingSelector, pendingStandbyTransactionsSelector } from 'src/transactions/selectors'
import { spentBy } from 'src/transactions/spentBy'
import { type ListedStandbyTransaction, TokenTransactionTypeV2 } from 'src/transactions/types'
import { ONE_HOUR_IN_MILLIS } from 'src/utils/timeConstants'
import { networkConfig } from 'src/web3/networkConfig'

const everywhere = {
  networkIds: Object.values(networkConfig.networkToNetworkId),
  includePositionTokens: true,
}

const outgoingSelector = (state: StoreState) => state.transactions.outgoingTransactions

/** What nodes refuse by now can be paid anew: that takes its place. */
export const recordsUnderWaySelector = createSelector(
  [pendingStandbyTransactionsSelector, outgoingSelector],
  (pending, outgoing) =>
    pending.filter(
      ({ transactionHash }) => !outgoing.find(({ hash }) => hash === transactionHash)?.isRefused
    )
)

function leavingBy(record: ListedStandbyTransaction) {
  if (record.isSourceNetworkTxConfirmed) return undefined // it has left
  return record.type === TokenTransactionTypeV2.EarnWithdraw ? record.outAmount : spentBy(record)
}

const hourSelector = () => Math.floor(Date.now() / ONE_HOUR_IN_MILLIS)

/** What isn't made within an hour or two may stay pending for good, and must lock nobody's money. */
const startedWithin =
  (hour: number) =>
  ({ timestamp }: { timestamp: number }) =>
    timestamp > (hour - 1) * ONE_HOUR_IN_MILLIS

const recentRecordsSelector = createSelector(
  [recordsUnderWaySelector, hourSelector],
  (records, hour) => records.filter(startedWithin(hour))
)

/** The tokens of the rewards that are being claimed. */
export const claimedTokensSelector = createSelector([recentRecordsSelector], (records) =>
  records.flatMap((one) =>
    one.type === TokenTransactionTypeV2.EarnClaimReward ? [one.amount.tokenId] : []
  )
)

/** What dapps have had paid is in no record until it is mined. */
const paidByDappsSelector = createSelector(
  [getRecentPayments, outgoingSelector, hourSelector],
  (payments, outgoing, hour) =>
    payments.filter(startedWithin(hour)).flatMap(({ hash, tokenId, amount: value }) => {
      const sent = outgoing.find((each) => each.hash === hash)
      return tokenId && sent?.requestKey && !sent.isRefused ? { tokenId, value } : []
    })
)

/**
 * In whole tokens, by the token's id. While a payment is being made, no other can be, and the forms keep what they
 * show.
 */
export const leavingSelector = createSelector(
  [recentRecordsSelector, paidByDappsSelector, isPayingSelector],
  (records, paidByDapps, isPaying) => {
    const leaving: Record<string, BigNumber | undefined> = {}
    if (isPaying) return leaving
    for (const { tokenId, value } of [
      ...records.flatMap((one) => leavingBy(one) ?? []),
      ...paidByDapps,
    ]) {
      leaving[tokenId] = new BigNumber(value).abs().plus(leaving[tokenId] ?? 0)
    }
    return leaving
  }
)

const spendableTokensSelector = createSelector(
  [(state: StoreState) => tokensByIdSelector(state, everywhere), leavingSelector],
  (tokens, leaving) => {
    const spendable = { ...tokens }
    for (const [tokenId, amount] of Object.entries(leaving)) {
      const token = tokens[tokenId]
      if (!token || !amount) continue
      spendable[tokenId] = { ...token, balance: BigNumber.max(token.balance.minus(amount), 0) }
    }
    return spendable
  }
)

/** The token without what is on its way: who spends that again pays the fee of a payment that fails. */
export const useSpendableToken = (tokenId?: string): TokenInfo | undefined =>
  useSelector((state) => (tokenId ? spendableTokensSelector(state)[tokenId] : undefined))
