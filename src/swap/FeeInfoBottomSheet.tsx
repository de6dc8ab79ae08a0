import type { RefObject } from 'react'
import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import type { BottomSheetHandle } from 'src/components/BottomSheetBase'
import { formatValueToDisplay } from 'src/components/formatValueToDisplay'
import Text from 'src/components/Text'
import { getLocalCurrencySymbol, usdToLocalCurrencyRateSelector } from 'src/localCurrency/selectors'
import { useSelector } from 'src/store/hooks'
import { Colors } from 'src/styles/colors'
import { typeScale } from 'src/styles/fonts'
import { Spacing } from 'src/styles/styles'
import InfoSheet from 'src/swap/InfoSheet'
import type { SwapFee, SwapFees } from 'src/swap/types'

interface Props extends SwapFees {
  forwardedRef: RefObject<BottomSheetHandle | null>
  fetchingSwapQuote: boolean
}

export default function FeeInfoBottomSheet({
  forwardedRef,
  networkFee,
  appFee,
  crossChainFee,
  fetchingSwapQuote,
}: Props) {
  const { t } = useTranslation()
  const row = (label: string, fee?: SwapFee, showMaxAmount = false) => (
    <View style={styles.row}>
      <Text style={styles.text}>{label}</Text>
      <Text style={[styles.text, styles.value]}>
        <FeeAmount fee={fee} showMaxAmount={showMaxAmount} isLoading={fetchingSwapQuote} />
      </Text>
    </View>
  )
  const kind = crossChainFee ? 'crossChain' : 'sameChain'

  return (
    <InfoSheet forwardedRef={forwardedRef} title={t('swapScreen.transactionDetails.fees')}>
      <View style={styles.rows}>
        <Text style={styles.heading}>{t('swapScreen.transactionDetails.feesBreakdown')}</Text>
        {row(t('swapScreen.transactionDetails.estimatedNetworkFee'), networkFee)}
        {row(t('swapScreen.transactionDetails.maxNetworkFee'), networkFee, true)}
        <View style={styles.divider} />
        {row(t('swapScreen.transactionDetails.appFee'), appFee)}
        {crossChainFee && (
          <>
            <View style={styles.divider} />
            {row(t('swapScreen.transactionDetails.estimatedCrossChainFee'), crossChainFee)}
            {row(t('swapScreen.transactionDetails.maxCrossChainFee'), crossChainFee, true)}
          </>
        )}
        <Text style={styles.heading}>{t('swapScreen.transactionDetails.feesMoreInfoLabel')}</Text>
        <Text style={styles.text}>
          {t('swapScreen.transactionDetails.feesInfo', {
            context: appFee?.percentage?.gt(0) ? `${kind}WithAppFee` : kind,
            appFeePercentage: appFee?.percentage?.toFormat(),
          })}
        </Text>
      </View>
    </InfoSheet>
  )
}

interface FeeAmountProps {
  fee?: SwapFee
  showMaxAmount: boolean
  isLoading: boolean
}

function FeeAmount({ fee, showMaxAmount, isLoading }: FeeAmountProps) {
  const { t } = useTranslation()
  const rate = useSelector(usdToLocalCurrencyRateSelector)
  const localCurrencySymbol = useSelector(getLocalCurrencySymbol)
  const value = showMaxAmount ? fee?.maxAmount : fee?.amount
  if (isLoading) return t('loading')
  if (value?.isZero()) return t('swapScreen.transactionDetails.swapFeeWaived')
  if (!fee?.token || !value) return t('unknown')

  const local = value.times(fee.token.priceUsd ?? 0).times(rate ?? 0)
  return t('swapScreen.transactionDetails.feeAmount', {
    context: local.gt(0) ? undefined : 'noFiatPrice',
    localCurrencySymbol,
    feeAmountInLocalCurrency: formatValueToDisplay(local),
    tokenAmount: formatValueToDisplay(value),
    tokenSymbol: fee.token.symbol,
  })
}

const styles = StyleSheet.create({
  rows: { gap: Spacing.Smallest8 },
  row: { flexDirection: 'row', flexWrap: 'wrap', columnGap: Spacing.Smallest8 },
  heading: { ...typeScale.labelSemiBoldSmall, color: Colors.black, marginTop: Spacing.Smallest8 },
  text: { ...typeScale.bodySmall, color: Colors.black, flexShrink: 1 },
  value: { marginLeft: 'auto', textAlign: 'right' },
  divider: { height: 1, backgroundColor: Colors.gray2 },
})
