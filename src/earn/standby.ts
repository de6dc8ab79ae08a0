import type { DepositRequest, WithdrawRequest } from 'src/earn/types'
import type { TokenInfo } from 'src/tokens/types'
import { noRecord, recordOf, recordOfApproval } from 'src/transactions/sending/records'
import {
  newTransactionContext,
  TokenTransactionTypeV2,
  type TransactionDetails,
} from 'src/transactions/types'
import { Logger } from 'src/utils/Logger'
import type { NetworkId } from 'src/web3/networks'

const TAG = 'earn/saga'

const recording = (networkId: NetworkId, description: string, details: TransactionDetails) =>
  recordOf(networkId, newTransactionContext(TAG, description), details)

/** What the feed shows of each transaction of a deposit, until a service reports it. */
export function getDepositCreators(request: DepositRequest, fromToken: TokenInfo) {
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

  const transactions = request.preparedTransactions
  if (transactions.length > 2) {
    Logger.info(TAG, 'More than 2 deposit transactions, using empty standby handlers')
    return transactions.map(() => noRecord)
  }
  if (transactions.length < 2) return [last]
  const createApprovalStandbyTx = recordOfApproval(
    transactions[0]!,
    fromToken,
    newTransactionContext(TAG, 'Earn/Approve')
  )
  if (!createApprovalStandbyTx) {
    Logger.info(
      TAG,
      'First transaction is not an expected approval transaction, using empty standby handler'
    )
  }
  return [createApprovalStandbyTx ?? noRecord, last]
}

/** The same for a withdrawal and its claims. */
export function getWithdrawCreators(
  { pool, rewardsTokens, amount: value = pool.balance, isClaimOnly }: WithdrawRequest,
  networkId: NetworkId
) {
  const { appId: providerId, dataProps } = pool
  const createWithdrawStandbyTxHandler = recording(networkId, 'Earn/Withdraw', {
    type: TokenTransactionTypeV2.EarnWithdraw,
    inAmount: { value, tokenId: dataProps.depositTokenId },
    outAmount: { value, tokenId: dataProps.withdrawTokenId },
    providerId,
  })
  const createClaimRewardStandbyTx = (
    { tokenId, balance }: WithdrawRequest['rewardsTokens'][number],
    index: number
  ) =>
    recording(networkId, `Earn/ClaimReward-${index + 1}`, {
      type: TokenTransactionTypeV2.EarnClaimReward,
      amount: { value: balance, tokenId },
      providerId,
    })
  const claims = rewardsTokens.map(createClaimRewardStandbyTx)
  return isClaimOnly ? claims : [createWithdrawStandbyTxHandler, ...claims]
}
