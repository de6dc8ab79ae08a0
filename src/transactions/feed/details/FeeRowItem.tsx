import { useTranslation } from 'react-i18next'
import { View } from 'react-native'
import FeeAmount from 'src/components/connected/FeeAmount'
import LineItemRow from 'src/components/LineItemRow'
import { detailRow, detailStyles } from 'src/transactions/feed/details/detailStyles'
import { FeeType, type TransactionFee, TransactionStatus } from 'src/transactions/types'

interface Props {
  fees: TransactionFee[]
  feeType: FeeType
  transactionStatus: TransactionStatus
}

function labelOf(feeType: FeeType, isPending: boolean) {
  switch (feeType) {
    case FeeType.SecurityFee:
      return isPending ? 'transactionFeed.estimatedNetworkFee' : 'transactionFeed.networkFee'
    case FeeType.AppFee:
      return 'transactionFeed.appFee'
    case FeeType.CrossChainFee:
      return isPending ? 'transactionFeed.estimatedCrossChainFee' : 'transactionFeed.crossChainFee'
    default:
      return undefined
  }
}

/** What a transaction has paid, or will probably pay, in fees of one kind. */
export default function FeeRowItem({ fees, feeType, transactionStatus }: Props) {
  const { t } = useTranslation()
  const isPending = transactionStatus === TransactionStatus.Pending
  const label = labelOf(feeType, isPending)
  const fee = fees.find(({ type }) => type === feeType)?.amount
  if (!label || !fee) return null
  return (
    <View testID="TransactionDetails/FeeRowItem">
      <LineItemRow {...detailRow} title={t(label)}>
        <FeeAmount
          amount={fee.value}
          tokenId={fee.tokenId}
          localAmount={fee.localAmount}
          form="lines"
          isEstimate={isPending && feeType !== FeeType.AppFee}
          style={detailStyles.value}
          secondStyle={detailStyles.localValue}
        />
      </LineItemRow>
    </View>
  )
}
