import type { ReactNode } from 'react'
import { useTranslation } from 'react-i18next'
import { View } from 'react-native'
import ContactCircle from 'src/components/ContactCircle'
import IconWithNetworkBadge from 'src/components/connected/IconWithNetworkBadge'
import Activity from 'src/icons/Activity'
import Attention from 'src/icons/Attention'
import CircledIcon from 'src/icons/CircledIcon'
import EarnCoins from 'src/icons/EarnCoins'
import GreenLoadingSpinner from 'src/icons/GreenLoadingSpinner'
import MagicWand from 'src/icons/MagicWand'
import SwapArrows from 'src/icons/SwapArrows'
import type { Recipient } from 'src/recipients/types'
import { Colors } from 'src/styles/colors'
import { statusLooks } from 'src/transactions/feed/details/statusLooks'
import { TokenTransactionTypeV2, TransactionStatus } from 'src/transactions/types'
import { Logger } from 'src/utils/Logger'
import type { NetworkId } from 'src/web3/networks'

const SIZE = 40
const Kind = TokenTransactionTypeV2

interface Props {
  status: TransactionStatus
  transactionType: TokenTransactionTypeV2
  networkId: NetworkId
  hideNetworkIcon?: boolean
  isJumpstart?: boolean
  recipient?: Recipient
}

export default function TransactionFeedItemImage({ networkId, hideNetworkIcon, ...props }: Props) {
  const { t } = useTranslation()
  // In most rows nothing but the picture tells that a transaction is pending or has failed.
  const image =
    props.status === TransactionStatus.Complete ? (
      baseImage(props)
    ) : (
      <View role="img" accessibilityLabel={t(statusLooks[props.status].badge)}>
        {baseImage(props)}
      </View>
    )
  return hideNetworkIcon ? (
    image
  ) : (
    <IconWithNetworkBadge networkId={networkId}>{image}</IconWithNetworkBadge>
  )
}

const circled = (icon: ReactNode, color: string = Colors.successLight) => (
  <CircledIcon radius={SIZE} backgroundColor={color}>
    {icon}
  </CircledIcon>
)

function baseImage({ status, transactionType, isJumpstart, recipient }: Omit<Props, 'networkId'>) {
  if (status === TransactionStatus.Failed) {
    return circled(
      <Attention size={24} color={Colors.errorDark} testId="FailedTransactionAlert" />,
      Colors.errorLight
    )
  }
  if (status === TransactionStatus.Pending) return <GreenLoadingSpinner height={SIZE} />
  switch (transactionType) {
    case Kind.Exchange:
    case Kind.SwapTransaction:
    case Kind.CrossChainSwapTransaction:
      return circled(<SwapArrows color={Colors.successDark} />)
    case Kind.Approval:
      return circled(<Activity />)
    case Kind.Sent:
    case Kind.Received:
      return isJumpstart ? (
        circled(<MagicWand />)
      ) : (
        <ContactCircle recipient={recipient ?? {}} size={SIZE} />
      )
    case Kind.Deposit:
    case Kind.Withdraw:
    case Kind.ClaimReward:
    case Kind.EarnDeposit:
    case Kind.EarnSwapDeposit:
    case Kind.EarnWithdraw:
    case Kind.EarnClaimReward:
      return circled(<EarnCoins color={Colors.successDark} />)
    default:
      Logger.error(
        'TransactionFeedItemImage',
        `Could not render image for transaction for transaction type ${transactionType} and status ${status}`
      )
      return null
  }
}
