import type BigNumber from 'bignumber.js'
import type { ReactNode, RefObject } from 'react'
import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { getFeeCurrencyAndAmounts } from 'src/chain/fees'
import type { PreparedTransactionsResult } from 'src/chain/types'
import type { BottomSheetHandle } from 'src/components/BottomSheetBase'
import TokenDisplay from 'src/components/connected/TokenDisplay'
import Text from 'src/components/Text'
import { BothWays, SwapLine } from 'src/earn/Amounts'
import LabelWithInfo from 'src/earn/LabelWithInfo'
import { getDepositAmount, isGasSubsidizedForNetwork } from 'src/earn/utils'
import type { EarnPosition, Position, SwapTransaction } from 'src/positions/types'
import { Colors } from 'src/styles/colors'
import { typeScale } from 'src/styles/fonts'
import { Spacing } from 'src/styles/styles'
import type { TokenInfo } from 'src/tokens/types'

type SheetRef = RefObject<BottomSheetHandle | null>

interface FeeProps {
  prepareTransactionsResult?: PreparedTransactionsResult
  feeDetailsBottomSheetRef: SheetRef
}

interface DepositProps extends FeeProps {
  pool: EarnPosition
  token: TokenInfo
  tokenAmount: BigNumber
  swapTransaction?: SwapTransaction
  swapDetailsBottomSheetRef: SheetRef
}

/** Sums up a deposit, once its fee is known. */
export function TransactionDepositDetails({
  pool,
  token,
  tokenAmount,
  swapTransaction,
  swapDetailsBottomSheetRef,
  ...fee
}: DepositProps) {
  const { t } = useTranslation()
  if (!getFeeCurrencyAndAmounts(fee.prepareTransactionsResult).maxFeeAmount) return null
  const deposit = {
    tokenId: pool.dataProps.depositTokenId,
    amount: getDepositAmount(tokenAmount, swapTransaction),
  }
  return (
    <View style={styles.card} testID="EarnEnterAmount/DepositDetails">
      {swapTransaction && (
        <Row label={t('earnFlow.enterAmount.swap')} sheet={swapDetailsBottomSheetRef}>
          <SwapLine
            from={{ tokenId: token.tokenId, amount: tokenAmount }}
            to={deposit}
            style={styles.value}
          />
        </Row>
      )}
      <Row label={t('earnFlow.enterAmount.deposit')}>
        <BothWays {...deposit} first="token" style={styles.value} />
      </Row>
      <FeeRow {...fee} pool={pool} kind="estimatedFeeAmount" />
    </View>
  )
}

interface WithdrawProps extends FeeProps {
  pool: EarnPosition
  balanceInInputToken: BigNumber
  rewardsPositions: Position[]
}

export function TransactionWithdrawDetails({
  pool,
  balanceInInputToken,
  rewardsPositions,
  ...fee
}: WithdrawProps) {
  const { t } = useTranslation()
  const { depositTokenId, withdrawalIncludesClaim } = pool.dataProps
  const row = (label: string, tokenId: string, amount: BigNumber.Value, key?: string) => (
    <Row key={key} label={label}>
      <BothWays tokenId={tokenId} amount={amount} first="local" style={styles.value} />
    </Row>
  )
  return (
    <View style={styles.card} testID="EarnEnterAmount/WithdrawDetails">
      {row(t('earnFlow.enterAmount.available'), depositTokenId, balanceInInputToken)}
      {withdrawalIncludesClaim &&
        rewardsPositions.map(
          ({ positionId, tokens: [reward] }) =>
            reward &&
            row(
              t('earnFlow.enterAmount.claimingReward'),
              reward.tokenId,
              reward.balance,
              positionId
            )
        )}
      <FeeRow {...fee} pool={pool} kind="maxFeeAmount" />
    </View>
  )
}

interface FeeRowProps extends FeeProps {
  pool: EarnPosition
  /** The one that the next step shows. */
  kind: 'estimatedFeeAmount' | 'maxFeeAmount'
}

function FeeRow({ pool, kind, prepareTransactionsResult, feeDetailsBottomSheetRef }: FeeRowProps) {
  const { t } = useTranslation()
  const { feeCurrency, [kind]: amount } = getFeeCurrencyAndAmounts(prepareTransactionsResult)
  if (!feeCurrency || !amount) return null
  const isCovered = isGasSubsidizedForNetwork(pool.networkId)
  return (
    <View>
      <Row label={t('earnFlow.enterAmount.fees')} sheet={feeDetailsBottomSheetRef}>
        <TokenDisplay
          tokenId={feeCurrency.tokenId}
          amount={amount}
          style={[styles.value, isCovered && styles.covered]}
        />
      </Row>
      {isCovered && <Text style={styles.subsidy}>{t('earnFlow.gasSubsidized')}</Text>}
    </View>
  )
}

/** A value that doesn't fit beside its label goes below it. */
function Row({ label, sheet, children }: { label: string; sheet?: SheetRef; children: ReactNode }) {
  return (
    <View style={styles.row}>
      <LabelWithInfo
        label={label}
        labelStyle={styles.label}
        onPress={sheet && (() => sheet.current?.snapToIndex(0))}
      />
      <View style={styles.end}>{children}</View>
    </View>
  )
}

const styles = StyleSheet.create({
  card: {
    padding: Spacing.Regular16,
    gap: Spacing.Regular16,
    borderWidth: 1,
    borderRadius: 16,
    borderColor: Colors.gray2,
  },
  row: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: Spacing.Small12 },
  end: { marginLeft: 'auto', maxWidth: '100%' },
  label: { ...typeScale.bodySmall, color: Colors.black },
  covered: { textDecorationLine: 'line-through' },
  subsidy: { ...typeScale.labelXSmall, color: Colors.accent, textAlign: 'right' },
  value: { ...typeScale.bodySmall, color: Colors.black, textAlign: 'right' },
})
