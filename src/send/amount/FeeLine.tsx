import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { getFeeCurrencyAndAmounts } from 'src/chain/fees'
import type { PreparedTransactionsResult } from 'src/chain/types'
import FeeAmount from 'src/components/connected/FeeAmount'
import LineItemRow from 'src/components/LineItemRow'
import Shimmer from 'src/components/Shimmer'
import Text from 'src/components/Text'
import { useSelector } from 'src/store/hooks'
import { Colors } from 'src/styles/colors'
import { typeScale } from 'src/styles/fonts'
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
    <LineItemRow
      isFlush
      title={t('sendEnterAmountScreen.networkFee', { networkName: NETWORK_NAMES[networkId] })}
      textStyle={styles.label}
      style={styles.row}
    >
      {!expectsFee || !feeCurrency || (result && !maxFeeAmount) ? (
        <FeePlaceholder feeTokenSymbol={feeCurrency?.symbol ?? ''} />
      ) : maxFeeAmount ? (
        <FeeAmount
          amount={maxFeeAmount}
          tokenId={feeCurrency.tokenId}
          form="lines"
          isEstimate="token"
          style={styles.fee}
          secondStyle={styles.localFee}
          testID="SendEnterAmount/FeeInCrypto"
        />
      ) : (
        <FeeLoading />
      )}
    </LineItemRow>
  )
}

function FeePlaceholder({ feeTokenSymbol }: { feeTokenSymbol: string }) {
  return (
    <Text style={styles.fee} testID="SendEnterAmount/FeePlaceholder">{`~ ${feeTokenSymbol}`}</Text>
  )
}

function FeeLoading() {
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
  row: { minHeight: 36 },
  label: { ...typeScale.bodySmall, color: Colors.gray4 },
  fee: { ...typeScale.labelSmall, color: Colors.gray4, textAlign: 'right' },
  localFee: { ...typeScale.bodyXSmall, color: Colors.gray4, textAlign: 'right' },
  loading: { flexDirection: 'row', alignItems: 'center' },
  bar: { width: 60, height: 12 },
})
