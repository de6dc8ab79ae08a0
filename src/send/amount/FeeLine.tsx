import type BigNumber from 'bignumber.js'
import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { getFeeCurrencyAndAmounts } from 'src/chain/fees'
import type { PreparedTransactionsResult } from 'src/chain/types'
import TokenDisplay from 'src/components/connected/TokenDisplay'
import Shimmer from 'src/components/Shimmer'
import Text from 'src/components/Text'
import { useSelector } from 'src/store/hooks'
import { Colors } from 'src/styles/colors'
import { typeScale } from 'src/styles/fonts'
import { Spacing } from 'src/styles/styles'
import { feeCurrenciesSelector } from 'src/tokens/selectors'
import { NETWORK_NAMES } from 'src/web3/networkNames'
import type { NetworkId } from 'src/web3/networks'

interface Props {
  networkId: NetworkId
  result?: PreparedTransactionsResult
  /** False when there is nothing to wait for. */
  expectsFee: boolean
}

/** The network fee and the token that pays it. */
export default function FeeLine({ networkId, result, expectsFee }: Props) {
  const { t } = useTranslation()
  const [firstFeeCurrency] = useSelector((state) => feeCurrenciesSelector(state, networkId))
  const { feeCurrency = firstFeeCurrency, maxFeeAmount } = getFeeCurrencyAndAmounts(result)
  return (
    <View style={styles.row}>
      <Text style={styles.label}>
        {t('sendEnterAmountScreen.networkFee', { networkName: NETWORK_NAMES[networkId] })}
      </Text>
      <View style={styles.value}>
        {!expectsFee || !feeCurrency || (result && !maxFeeAmount) ? (
          <FeePlaceholder feeTokenSymbol={feeCurrency?.symbol ?? ''} />
        ) : maxFeeAmount ? (
          <FeeAmount feeTokenId={feeCurrency.tokenId} feeAmount={maxFeeAmount} />
        ) : (
          <FeeLoading />
        )}
      </View>
    </View>
  )
}

export function FeePlaceholder({ feeTokenSymbol }: { feeTokenSymbol: string }) {
  return (
    <Text style={styles.fee} testID="SendEnterAmount/FeePlaceholder">{`~ ${feeTokenSymbol}`}</Text>
  )
}

export function FeeAmount({ feeTokenId, feeAmount }: { feeTokenId: string; feeAmount: BigNumber }) {
  return (
    <>
      <TokenDisplay
        tokenId={feeTokenId}
        amount={feeAmount}
        showLocalAmount={false}
        showApprox
        style={styles.fee}
        testID="SendEnterAmount/FeeInCrypto"
      />
      <TokenDisplay tokenId={feeTokenId} amount={feeAmount} style={styles.localFee} />
    </>
  )
}

export function FeeLoading() {
  return (
    <View style={styles.loading} testID="SendEnterAmount/FeeLoading">
      <Text style={styles.fee}>{'≈ '}</Text>
      <View style={styles.bar}>
        <Shimmer />
      </View>
    </View>
  )
}

const styles = StyleSheet.create({
  // As high as with a fee, so that nothing jumps when it comes.
  row: { flexDirection: 'row', flexWrap: 'wrap', columnGap: Spacing.Smallest8, minHeight: 36 },
  label: { ...typeScale.bodySmall, color: Colors.gray4, flexShrink: 1 },
  value: { marginLeft: 'auto', alignItems: 'flex-end' },
  fee: { ...typeScale.labelSmall, color: Colors.gray4 },
  localFee: { ...typeScale.bodyXSmall, color: Colors.gray4 },
  loading: { flexDirection: 'row', alignItems: 'center' },
  bar: { width: 60, height: 12 },
})
