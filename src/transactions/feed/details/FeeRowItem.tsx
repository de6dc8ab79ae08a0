import { useTranslation } from 'react-i18next'
import TokenDisplay from 'src/components/connected/TokenDisplay'
import DetailRow, { detailStyles } from 'src/transactions/feed/details/DetailRow'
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

export default function FeeRowItem({ fees, feeType, transactionStatus }: Props) {
  const { t } = useTranslation()
  const isPending = transactionStatus === TransactionStatus.Pending
  const label = labelOf(feeType, isPending)
  const fee = fees.find(({ type }) => type === feeType)?.amount
  if (!label || !fee) return null

  const shown = {
    amount: fee.value,
    tokenId: fee.tokenId,
    hideSign: true,
    showApprox: isPending && feeType !== FeeType.AppFee,
  }
  return (
    <DetailRow label={t(label)} testID="TransactionDetails/FeeRowItem">
      <TokenDisplay {...shown} showLocalAmount={false} style={detailStyles.value} />
      <TokenDisplay {...shown} localAmount={fee.localAmount} style={detailStyles.localValue} />
    </DetailRow>
  )
}
