import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { getFeeCurrencyAndAmounts } from 'src/chain/fees'
import type { PreparedTransactionsResult } from 'src/chain/types'
import FeeAmount from 'src/components/connected/FeeAmount'
import TokenDisplay from 'src/components/connected/TokenDisplay'
import Shimmer from 'src/components/Shimmer'
import Text from 'src/components/Text'
import TokenIcon from 'src/components/TokenIcon'
import type { Amount } from 'src/earn/Amounts'
import { Colors } from 'src/styles/colors'
import { typeScale } from 'src/styles/fonts'
import { Spacing } from 'src/styles/styles'
import { useTokenInfo } from 'src/tokens/hooks'

/** Something that the user is about to get out of a pool. */
export function CollectItem({ title, ...amount }: Amount & { title: string }) {
  const token = useTokenInfo(amount.tokenId)
  return (
    <View style={styles.item} testID="EarnConfirmationScreen/Item">
      <Text style={styles.heading}>{title}</Text>
      <View style={styles.row}>
        {token && <TokenIcon token={token} />}
        <View style={styles.amounts}>
          <TokenDisplay {...amount} showLocalAmount={false} style={styles.amount} />
          <TokenDisplay {...amount} style={styles.local} />
        </View>
      </View>
    </View>
  )
}

interface GasFeeProps {
  result?: PreparedTransactionsResult
  isLoading: boolean
  isSubsidized: boolean
}

/** The most that it will cost. */
export function GasFee({ result, isLoading, isSubsidized }: GasFeeProps) {
  const { t } = useTranslation()
  const { feeCurrency, maxFeeAmount } = getFeeCurrencyAndAmounts(result)
  const fee = maxFeeAmount && { tokenId: feeCurrency?.tokenId, amount: maxFeeAmount }
  return (
    <View style={styles.fee} testID="EarnConfirmationScreen/GasFee">
      <Text style={styles.heading}>{t('earnFlow.collect.fee')}</Text>
      {fee ? (
        <FeeAmount
          {...fee}
          form="lines"
          isCovered={isSubsidized}
          style={styles.amount}
          secondStyle={styles.local}
        />
      ) : (
        <>
          <Missing style={styles.amount} isLoading={isLoading} />
          <Missing style={styles.local} isLoading={isLoading} />
        </>
      )}
      {isSubsidized && <Text style={styles.subsidy}>{t('earnFlow.gasSubsidized')}</Text>}
    </View>
  )
}

/** As high as the line that it stands for. */
function Missing({ style, isLoading }: { style: object; isLoading: boolean }) {
  return (
    <View style={styles.missing}>
      <Text style={style}>{isLoading ? '\u00a0' : ' -- '}</Text>
      {isLoading && <Shimmer style={styles.bar} />}
    </View>
  )
}

const styles = StyleSheet.create({
  item: { gap: Spacing.Smallest8 },
  row: { flexDirection: 'row', alignItems: 'center', gap: Spacing.Small12 },
  amounts: { flex: 1 },
  heading: { ...typeScale.labelXSmall, color: Colors.gray4 },
  amount: { ...typeScale.labelSemiBoldLarge, color: Colors.black },
  local: { ...typeScale.bodySmall, color: Colors.gray4 },
  fee: { paddingTop: Spacing.Regular16, borderTopWidth: 1, borderColor: Colors.gray2 },
  subsidy: { ...typeScale.labelXSmall, color: Colors.accent },
  missing: { width: 100 },
  bar: { marginVertical: 2 },
})
