import type { RefObject } from 'react'
import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import type { BottomSheetHandle } from 'src/components/BottomSheetBase'
import LineItemRow from 'src/components/LineItemRow'
import Text from 'src/components/Text'
import { Colors } from 'src/styles/colors'
import { typeScale } from 'src/styles/fonts'
import { Spacing } from 'src/styles/styles'
import FeeAmount from 'src/swap/FeeAmount'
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
    <LineItemRow
      title={label}
      amount={<FeeAmount fee={fee} showMaxAmount={showMaxAmount} isLoading={fetchingSwapQuote} />}
      isFlush
      textStyle={styles.text}
    />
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

const styles = StyleSheet.create({
  rows: { gap: Spacing.Smallest8 },
  heading: { ...typeScale.labelSemiBoldSmall, color: Colors.black, marginTop: Spacing.Smallest8 },
  text: { ...typeScale.bodySmall, color: Colors.black },
  divider: { height: 1, backgroundColor: Colors.gray2 },
})
