import { memo } from 'react'
import ClaimRewardFeedItem from 'src/transactions/feed/rows/ClaimRewardFeedItem'
import DepositOrWithdrawFeedItem from 'src/transactions/feed/rows/DepositOrWithdrawFeedItem'
import EarnFeedItem from 'src/transactions/feed/rows/EarnFeedItem'
import NftFeedItem from 'src/transactions/feed/rows/NftFeedItem'
import SwapFeedItem from 'src/transactions/feed/rows/SwapFeedItem'
import TokenApprovalFeedItem from 'src/transactions/feed/rows/TokenApprovalFeedItem'
import TransferFeedItem from 'src/transactions/feed/rows/TransferFeedItem'
import { type TokenTransaction, TokenTransactionTypeV2 } from 'src/transactions/types'

const Kind = TokenTransactionTypeV2

function FeedItem({ transaction }: { transaction: TokenTransaction }) {
  switch (transaction.type) {
    case Kind.Sent:
    case Kind.Received:
      return <TransferFeedItem transfer={transaction} />
    case Kind.Exchange:
    case Kind.SwapTransaction:
    case Kind.CrossChainSwapTransaction:
      return <SwapFeedItem transaction={transaction} />
    case Kind.NftSent:
    case Kind.NftReceived:
      return <NftFeedItem transaction={transaction} />
    case Kind.Approval:
      return <TokenApprovalFeedItem transaction={transaction} />
    case Kind.Deposit:
    case Kind.Withdraw:
      return <DepositOrWithdrawFeedItem transaction={transaction} />
    case Kind.ClaimReward:
      return <ClaimRewardFeedItem transaction={transaction} />
    case Kind.EarnDeposit:
    case Kind.EarnSwapDeposit:
    case Kind.EarnWithdraw:
    case Kind.EarnClaimReward:
      return <EarnFeedItem transaction={transaction} />
    default:
      return null
  }
}

/** The row of a transaction's kind. */
export default memo(FeedItem)
