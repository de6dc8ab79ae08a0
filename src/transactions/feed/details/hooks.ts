import { useTranslation } from 'react-i18next'
import { addressToDisplayNameSelector } from 'src/identity/selectors'
import { coinbasePaySendersSelector, rewardsSendersSelector } from 'src/recipients/selectors'
import { useSelector } from 'src/store/hooks'
import { useTokenInfo } from 'src/tokens/hooks'
import { type TokenTransaction, TokenTransactionTypeV2 } from 'src/transactions/types'
import { Currency } from 'src/web3/currencies'
import { networkConfig } from 'src/web3/networkConfig'

/** None while the token list doesn't hold it. */
export const useCeloTokenId = () =>
  useTokenInfo(networkConfig.currencyToTokenId[Currency.Celo])?.tokenId

export const useIsReward = (transaction: TokenTransaction) =>
  useSelector(
    (state) =>
      transaction.type === TokenTransactionTypeV2.Received &&
      (rewardsSendersSelector(state).includes(transaction.address) ||
        !!addressToDisplayNameSelector(state)[transaction.address]?.isCeloRewardSender)
  )

const Kind = TokenTransactionTypeV2
const titles = {
  [Kind.NftReceived]: 'transactionHeaderNftReceived',
  [Kind.NftSent]: 'transactionHeaderNftSent',
  [Kind.SwapTransaction]: 'swapScreen.title',
  [Kind.CrossChainSwapTransaction]: 'swapScreen.title',
  [Kind.Approval]: 'transactionFeed.approvalTransactionTitle',
  [Kind.Deposit]: 'transactionFeed.depositTitle',
  [Kind.Withdraw]: 'transactionFeed.withdrawTitle',
  [Kind.ClaimReward]: 'transactionFeed.claimRewardTitle',
  [Kind.EarnWithdraw]: 'earnFlow.transactionFeed.earnWithdrawTitle',
  [Kind.EarnClaimReward]: 'earnFlow.transactionFeed.earnClaimTitle',
  [Kind.EarnDeposit]: 'earnFlow.transactionFeed.earnDepositTitle',
  [Kind.EarnSwapDeposit]: 'earnFlow.transactionFeed.earnDepositTitle',
} as const

export function useHeaderTitle(transaction: TokenTransaction): string | undefined {
  const { t } = useTranslation()
  const celo = useCeloTokenId()
  const isReward = useIsReward(transaction)
  const coinbasePaySenders = useSelector(coinbasePaySendersSelector)
  switch (transaction.type) {
    case Kind.Exchange:
      return t(transaction.inAmount.tokenId === celo ? 'purchasedGold' : 'soldGold')
    case Kind.Sent:
      return t(
        transaction.amount.tokenId === celo
          ? 'transactionHeaderWithdrewCelo'
          : 'transactionHeaderSent'
      )
    case Kind.Received: {
      if (isReward) return t('transactionHeaderCeloReward')
      const isDeposit =
        transaction.amount.tokenId === celo || coinbasePaySenders.includes(transaction.address)
      return t(isDeposit ? 'transactionHeaderCeloDeposit' : 'transactionHeaderReceived')
    }
    default:
      return titles[transaction.type] && t(titles[transaction.type])
  }
}
