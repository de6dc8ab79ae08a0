import type BigNumber from 'bignumber.js'
import type { RefObject } from 'react'
import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { getFeeCurrencyAndAmounts } from 'src/chain/fees'
import type { PreparedTransactionsResult } from 'src/chain/types'
import type { BottomSheetHandle } from 'src/components/BottomSheetBase'
import FeeAmount from 'src/components/connected/FeeAmount'
import LineItemRow from 'src/components/LineItemRow'
import Text from 'src/components/Text'
import { BothWays, SwapLine } from 'src/earn/Amounts'
import { getDepositAmount, isGasSubsidizedForNetwork } from 'src/earn/utils'
import InfoIcon from 'src/icons/InfoIcon'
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
        <LineItemRow
          {...line}
          {...opening(swapDetailsBottomSheetRef)}
          title={t('earnFlow.enterAmount.swap')}
        >
          <SwapLine
            from={{ tokenId: token.tokenId, amount: tokenAmount }}
            to={deposit}
            style={styles.text}
          />
        </LineItemRow>
      )}
      <LineItemRow
        {...line}
        title={t('earnFlow.enterAmount.deposit')}
        amount={<BothWays {...deposit} first="token" />}
      />
      <FeeRow {...fee} pool={pool} kind="estimatedFeeAmount" />
    </View>
  )
}

interface WithdrawProps extends FeeProps {
  pool: EarnPosition
  balanceInInputToken: BigNumber
  /** Claimed too. */
  rewardsPositions: Position[]
}

export function TransactionWithdrawDetails({
  pool,
  balanceInInputToken,
  rewardsPositions,
  ...fee
}: WithdrawProps) {
  const { t } = useTranslation()
  const row = (label: string, tokenId: string, amount: BigNumber.Value, key?: string) => (
    <LineItemRow
      {...line}
      key={key}
      title={label}
      amount={<BothWays tokenId={tokenId} amount={amount} first="local" isBalance />}
    />
  )
  return (
    <View style={styles.card} testID="EarnEnterAmount/WithdrawDetails">
      {row(t('earnFlow.enterAmount.available'), pool.dataProps.depositTokenId, balanceInInputToken)}
      {rewardsPositions.map(
        ({ positionId, tokens: [reward] }) =>
          reward &&
          row(t('earnFlow.enterAmount.claimingReward'), reward.tokenId, reward.balance, positionId)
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
      <LineItemRow
        {...line}
        {...opening(feeDetailsBottomSheetRef)}
        title={t('earnFlow.enterAmount.fees')}
        amount={
          <FeeAmount
            amount={amount}
            tokenId={feeCurrency.tokenId}
            form="local"
            isCovered={isCovered}
          />
        }
      />
      {isCovered && <Text style={styles.subsidy}>{t('earnFlow.gasSubsidized')}</Text>}
    </View>
  )
}

/** Makes a row's title a button that opens a sheet. */
const opening = (sheet: SheetRef) => ({
  titleIcon: <InfoIcon color={Colors.gray3} />,
  onPressTitle: () => sheet.current?.snapToIndex(0),
})

const styles = StyleSheet.create({
  card: {
    padding: Spacing.Regular16,
    gap: Spacing.Regular16,
    borderWidth: 1,
    borderRadius: 16,
    borderColor: Colors.gray2,
  },
  text: { ...typeScale.bodySmall, color: Colors.black },
  subsidy: { ...typeScale.labelXSmall, color: Colors.accent, textAlign: 'right' },
})

const line = { isFlush: true, textStyle: styles.text }
