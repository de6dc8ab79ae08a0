import type BigNumber from 'bignumber.js'
import type { ReactNode, RefObject } from 'react'
import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import BottomSheet from 'src/components/BottomSheet'
import type { BottomSheetHandle } from 'src/components/BottomSheetBase'
import Button, { BtnSizes, BtnTypes } from 'src/components/Button'
import FeeAmount from 'src/components/connected/FeeAmount'
import LineItemRow from 'src/components/LineItemRow'
import Text from 'src/components/Text'
import { BothWays } from 'src/earn/Amounts'
import { getDepositAmount } from 'src/earn/utils'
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
    <LineItemRow
      {...line}
      title={label}
      amount={
        paidIn &&
        amount && (
          <FeeAmount
            amount={amount}
            tokenId={paidIn.tokenId}
            form="sentence"
            isEstimate
            secondStyle={styles.second}
          />
        )
      }
    />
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
      <LineItemRow
        {...line}
        title={t('earnFlow.enterAmount.swapBottomSheet.swapFrom')}
        amount={<BothWays tokenId={token.tokenId} amount={tokenAmount} first="token" />}
      />
      <LineItemRow
        {...line}
        title={t('earnFlow.enterAmount.swapBottomSheet.swapTo')}
        amount={
          <BothWays
            tokenId={pool.dataProps.depositTokenId}
            amount={getDepositAmount(tokenAmount, swapTransaction)}
            first="token"
          />
        }
      />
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

const styles = StyleSheet.create({
  content: { gap: Spacing.Smallest8 },
  text: { ...typeScale.bodySmall, color: Colors.black },
  second: { color: Colors.gray4 },
  divider: { height: 1, backgroundColor: Colors.gray2 },
  heading: { ...typeScale.labelSemiBoldSmall, color: Colors.black, marginTop: Spacing.Smallest8 },
  button: { marginTop: Spacing.Regular16 },
})

const line = { isFlush: true, inColumns: true, textStyle: styles.text }
