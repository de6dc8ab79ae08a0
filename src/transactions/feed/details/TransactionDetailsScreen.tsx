import type { NativeStackScreenProps } from '@react-navigation/native-stack'
import { useTranslation } from 'react-i18next'
import { headerWithBackButton } from 'src/navigator/headers/presets'
import { navigate } from 'src/navigator/NavigationService'
import { Screens } from 'src/navigator/Screens'
import type { StackParamList } from 'src/navigator/types'
import { useHeaderTitle, useIsReward } from 'src/transactions/feed/details/hooks'
import {
  ClaimRewardContent,
  DepositOrWithdrawContent,
  EarnClaimContent,
  EarnDepositContent,
  EarnWithdrawContent,
} from 'src/transactions/feed/details/poolContents'
import SwapContent from 'src/transactions/feed/details/SwapContent'
import TokenApprovalDetails from 'src/transactions/feed/details/TokenApprovalDetails'
import TransactionDetails from 'src/transactions/feed/details/TransactionDetails'
import {
  RewardReceivedContent,
  TransferReceivedContent,
  TransferSentContent,
} from 'src/transactions/feed/details/transferContents'
import { type TokenTransaction, TokenTransactionTypeV2 } from 'src/transactions/types'

type Props = NativeStackScreenProps<StackParamList, Screens.TransactionDetailsScreen>

const Kind = TokenTransactionTypeV2
const swapAgain = () => navigate(Screens.SwapScreenWithBack)
const retryHandlers: Partial<Record<TokenTransactionTypeV2, () => void>> = {
  [Kind.Sent]: () => navigate(Screens.SendSelectRecipient),
  [Kind.SwapTransaction]: swapAgain,
  [Kind.CrossChainSwapTransaction]: swapAgain,
}

export default function TransactionDetailsScreen({ route }: Props) {
  const { transaction } = route.params
  const { t } = useTranslation()
  const title = useHeaderTitle(transaction)
  const isCrossChain = transaction.type === Kind.CrossChainSwapTransaction
  return (
    <TransactionDetails
      transaction={transaction}
      title={title}
      subtitle={isCrossChain ? t('transactionFeed.crossChainSwapTransactionLabel') : undefined}
      retryHandler={retryHandlers[transaction.type]}
    >
      <Content transaction={transaction} />
    </TransactionDetails>
  )
}

TransactionDetailsScreen.navigationOptions = headerWithBackButton

function Content({ transaction }: { transaction: TokenTransaction }) {
  const isReward = useIsReward(transaction)
  switch (transaction.type) {
    case Kind.Sent:
      return <TransferSentContent transfer={transaction} />
    case Kind.Received:
      return isReward ? (
        <RewardReceivedContent transfer={transaction} />
      ) : (
        <TransferReceivedContent transfer={transaction} />
      )
    case Kind.SwapTransaction:
    case Kind.CrossChainSwapTransaction:
      return <SwapContent transaction={transaction} />
    case Kind.Approval:
      return <TokenApprovalDetails transaction={transaction} />
    case Kind.Deposit:
    case Kind.Withdraw:
      return <DepositOrWithdrawContent transaction={transaction} />
    case Kind.ClaimReward:
      return <ClaimRewardContent transaction={transaction} />
    case Kind.EarnDeposit:
    case Kind.EarnSwapDeposit:
      return <EarnDepositContent transaction={transaction} />
    case Kind.EarnWithdraw:
      return <EarnWithdrawContent transaction={transaction} />
    case Kind.EarnClaimReward:
      return <EarnClaimContent transaction={transaction} />
    default:
      return null
  }
}
