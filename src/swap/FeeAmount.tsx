import { useTranslation } from 'react-i18next'
import { StyleSheet } from 'react-native'
import { formatValueToDisplay } from 'src/components/formatValueToDisplay'
import Text from 'src/components/Text'
import { getLocalCurrencySymbol, usdToLocalCurrencyRateSelector } from 'src/localCurrency/selectors'
import { useSelector } from 'src/store/hooks'
import type { SwapFee } from 'src/swap/types'

interface Props {
  fee?: SwapFee
  /** The most that it can be, in place of the estimate. */
  showMaxAmount?: boolean
  isLoading?: boolean
}

/** One of a swap's fees: its value and the tokens, or these alone while they have no price. */
export default function FeeAmount({ fee, showMaxAmount = false, isLoading = false }: Props) {
  const { t } = useTranslation()
  const rate = useSelector(usdToLocalCurrencyRateSelector)
  const localCurrencySymbol = useSelector(getLocalCurrencySymbol)
  const amount = showMaxAmount ? fee?.maxAmount : fee?.amount

  const text = () => {
    if (isLoading) return t('loading')
    if (amount?.isZero()) return t('swapScreen.transactionDetails.swapFeeWaived')
    if (!fee?.token || !amount) return t('unknown')
    const localAmount = amount.times(fee.token.priceUsd ?? 0).times(rate ?? 0)
    return t('swapScreen.transactionDetails.feeAmount', {
      context: localAmount.gt(0) ? undefined : 'noFiatPrice',
      localCurrencySymbol,
      feeAmountInLocalCurrency: formatValueToDisplay(localAmount),
      tokenAmount: formatValueToDisplay(amount),
      tokenSymbol: fee.token.symbol,
    })
  }
  return <Text style={styles.value}>{text()}</Text>
}

const styles = StyleSheet.create({ value: { textAlign: 'right' } })
