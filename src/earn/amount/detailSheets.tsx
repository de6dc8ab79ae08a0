import type BigNumber from 'bignumber.js'
import type { ReactNode, RefObject } from 'react'
import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import BottomSheet from 'src/components/BottomSheet'
import type { BottomSheetHandle } from 'src/components/BottomSheetBase'
import Button, { BtnSizes, BtnTypes } from 'src/components/Button'
import Text from 'src/components/Text'
import { BothWays } from 'src/earn/Amounts'
import { getDepositAmount } from 'src/earn/utils'
import { textLength } from 'src/platform/textScaling'
import type { EarnPosition, SwapTransaction } from 'src/positions/types'
import { Colors } from 'src/styles/colors'
import { typeScale } from 'src/styles/fonts'
import { Spacing } from 'src/styles/styles'
import type { TokenInfo } from 'src/tokens/types'

interface Props {
  forwardedRef: RefObject<BottomSheetHandle | null>
  /** What the user has entered. */
  token: TokenInfo
  tokenAmount: BigNumber
}

interface FeeProps extends Props {
  feeCurrency?: TokenInfo
  estimatedFeeAmount?: BigNumber
  maxFeeAmount?: BigNumber
  swapTransaction?: SwapTransaction
  isWithdrawal: boolean
}

export function FeeDetailsBottomSheet({
  forwardedRef,
  feeCurrency,
  estimatedFeeAmount,
  maxFeeAmount,
  swapTransaction,
  token,
  tokenAmount,
  isWithdrawal,
}: FeeProps) {
  const { t } = useTranslation()
  const appFeePercentage = swapTransaction?.appFeePercentageIncludedInPrice
  const fee = (label: string, paidIn?: TokenInfo, amount?: BigNumber) => (
    <Row label={label}>
      {paidIn && amount && (
        <BothWays tokenId={paidIn.tokenId} amount={amount} first="local" prefix="≈ " />
      )}
    </Row>
  )
  return (
    <DetailSheet
      forwardedRef={forwardedRef}
      title={t('earnFlow.enterAmount.feeBottomSheet.feeDetails')}
      heading={t('earnFlow.enterAmount.feeBottomSheet.moreInformation')}
      explanation={
        appFeePercentage
          ? t('earnFlow.enterAmount.feeBottomSheet.networkSwapFeeDescription', { appFeePercentage })
          : t(
              isWithdrawal
                ? 'earnFlow.enterAmount.feeBottomSheet.networkFeeDescriptionWithdrawal'
                : 'earnFlow.enterAmount.feeBottomSheet.networkFeeDescription'
            )
      }
      testId="FeeDetailsBottomSheet"
    >
      {fee(t('earnFlow.enterAmount.feeBottomSheet.estNetworkFee'), feeCurrency, estimatedFeeAmount)}
      {fee(t('earnFlow.enterAmount.feeBottomSheet.maxNetworkFee'), feeCurrency, maxFeeAmount)}
      <View style={styles.divider} />
      {!!appFeePercentage &&
        fee(
          t('earnFlow.enterAmount.feeBottomSheet.appSwapFee'),
          token,
          tokenAmount.times(appFeePercentage).shiftedBy(-2)
        )}
    </DetailSheet>
  )
}

interface SwapProps extends Props {
  pool: EarnPosition
  swapTransaction: SwapTransaction
}

export function SwapDetailsBottomSheet({
  forwardedRef,
  swapTransaction,
  pool,
  token,
  tokenAmount,
}: SwapProps) {
  const { t } = useTranslation()
  return (
    <DetailSheet
      forwardedRef={forwardedRef}
      title={t('earnFlow.enterAmount.swapBottomSheet.swapDetails')}
      heading={t('earnFlow.enterAmount.swapBottomSheet.whySwap')}
      explanation={t('earnFlow.enterAmount.swapBottomSheet.swapDescription')}
      testId="SwapDetailsBottomSheet"
    >
      <Row label={t('earnFlow.enterAmount.swapBottomSheet.swapFrom')}>
        <BothWays tokenId={token.tokenId} amount={tokenAmount} first="token" />
      </Row>
      <Row label={t('earnFlow.enterAmount.swapBottomSheet.swapTo')}>
        <BothWays
          tokenId={pool.dataProps.depositTokenId}
          amount={getDepositAmount(tokenAmount, swapTransaction)}
          first="token"
        />
      </Row>
    </DetailSheet>
  )
}

interface SheetProps extends Pick<Props, 'forwardedRef'> {
  title: string
  heading: string
  explanation: string
  testId: string
  children: ReactNode
}

/** Figures, what they mean, and the button that closes the sheet. */
function DetailSheet({ heading, explanation, children, ...sheet }: SheetProps) {
  const { t } = useTranslation()
  return (
    <BottomSheet {...sheet}>
      <View style={styles.content}>
        {children}
        <Text accessibilityRole="header" style={styles.heading}>
          {heading}
        </Text>
        <Text style={styles.text}>{explanation}</Text>
        <Button
          text={t('earnFlow.poolInfoScreen.infoBottomSheet.gotIt')}
          onPress={() => sheet.forwardedRef.current?.close()}
          type={BtnTypes.SECONDARY}
          size={BtnSizes.FULL}
          style={styles.button}
        />
      </View>
    </BottomSheet>
  )
}

function Row({ label, children }: { label: string; children: ReactNode }) {
  return (
    <View style={styles.row}>
      <Text style={[styles.text, styles.label]}>{label}</Text>
      <Text style={[styles.text, styles.value]}>{children}</Text>
    </View>
  )
}

const styles = StyleSheet.create({
  content: { gap: Spacing.Smallest8 },
  row: { flexDirection: 'row', justifyContent: 'space-between' },
  text: { ...typeScale.bodySmall, color: Colors.black },
  label: { maxWidth: '40%', minWidth: textLength(60) },
  value: { maxWidth: '60%', flexShrink: 1, textAlign: 'right' },
  divider: { height: 1, backgroundColor: Colors.gray2 },
  heading: { ...typeScale.labelSemiBoldSmall, color: Colors.black, marginTop: Spacing.Smallest8 },
  button: { marginTop: Spacing.Regular16 },
})
