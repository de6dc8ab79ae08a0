import type { DepositRequest, RewardsClaim, WithdrawRequest } from 'src/earn/types'
import type { TokenInfo } from 'src/tokens/types'
import { type RecordedTransaction, recordLast, recordOf } from 'src/transactions/sending/records'
import {
  newTransactionContext,
  TokenTransactionTypeV2,
  type TransactionDetails,
} from 'src/transactions/types'
import type { NetworkId } from 'src/web3/networks'

const TAG = 'earn/saga'

type Reward = RewardsClaim['rewardsTokens'][number]

const recording = (networkId: NetworkId, description: string, details: TransactionDetails) =>
  recordOf(networkId, newTransactionContext(TAG, description), details)

const approval = () => newTransactionContext(TAG, 'Earn/Approve')

/** A deposit's transactions, with what the feed shows of each until a service reports it. */
export function recordDeposit(
  request: DepositRequest,
  fromToken: TokenInfo
): RecordedTransaction[] {
  const { pool, amount: value, mode, fromTokenId, fromTokenAmount } = request
  const { networkId, appId: providerId, dataProps } = pool
  const deposited = { value, tokenId: dataProps.depositTokenId }
  const deposit = {
    inAmount: { value, tokenId: dataProps.withdrawTokenId },
    outAmount: deposited,
    providerId,
  }
  const createDepositStandbyTx = recording(networkId, 'Earn/Deposit', {
    type: TokenTransactionTypeV2.EarnDeposit,
    ...deposit,
  })
  const createSwapDepositStandbyTx = recording(networkId, 'Earn/SwapDeposit', {
    type: TokenTransactionTypeV2.EarnSwapDeposit,
    swap: { inAmount: deposited, outAmount: { value: fromTokenAmount, tokenId: fromTokenId } },
    deposit,
  })
  const last = mode === 'deposit' ? createDepositStandbyTx : createSwapDepositStandbyTx
  return recordLast(request.preparedTransactions, [last], fromToken, approval())
}

/** The same for a withdrawal and its claims. */
export function recordWithdrawal(
  { pool, preparedTransactions, claims, amount: value = pool.balance }: WithdrawRequest,
  networkId: NetworkId,
  withdrawToken?: TokenInfo
): RecordedTransaction[] {
  const { appId: providerId, dataProps } = pool
  const createWithdrawStandbyTxHandler = recording(networkId, 'Earn/Withdraw', {
    type: TokenTransactionTypeV2.EarnWithdraw,
    inAmount: { value, tokenId: dataProps.depositTokenId },
    outAmount: { value, tokenId: dataProps.withdrawTokenId },
    providerId,
  })
  let count = 0
  const createClaimRewardStandbyTx = ({ tokenId, balance }: Reward) =>
    recording(networkId, `Earn/ClaimReward-${++count}`, {
      type: TokenTransactionTypeV2.EarnClaimReward,
      amount: { value: balance, tokenId },
      providerId,
    })
  return [
    ...recordLast(
      preparedTransactions,
      [createWithdrawStandbyTxHandler],
      withdrawToken,
      approval()
    ),
    // One transaction may pay several kinds of rewards. Its record then shows the first.
    ...claims.flatMap((claim) =>
      recordLast(
        claim.preparedTransactions,
        claim.rewardsTokens.map(createClaimRewardStandbyTx),
        undefined,
        approval()
      )
    ),
  ]
}
