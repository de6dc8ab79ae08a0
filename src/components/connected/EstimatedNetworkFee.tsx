import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { getEstimatedGasFee, getFeeCurrencyToken, getFeeDecimals } from 'src/chain/fees'
import { getPreparedTransactions } from 'src/chain/serializableTransactions'
import type { SerializablePreparedTransaction } from 'src/chain/types'
import FeeAmount from 'src/components/connected/FeeAmount'
import Shimmer from 'src/components/Shimmer'
import Text from 'src/components/Text'
import { useSelector } from 'src/store/hooks'
import { Colors } from 'src/styles/colors'
import { typeScale } from 'src/styles/fonts'
import { Spacing } from 'src/styles/styles'
import { tokensByIdSelector } from 'src/tokens/selectors'
import { Logger } from 'src/utils/Logger'
import { NETWORK_NAMES } from 'src/web3/networkNames'
import type { NetworkId } from 'src/web3/networks'

const TAG = 'WalletConnect/EstimatedNetworkFee'

interface Props {
  isLoading: boolean
  networkId: NetworkId
  transactions: SerializablePreparedTransaction[]
}

/** What prepared transactions will probably cost. Nothing when that can't be told. */
export default function EstimatedNetworkFee({ isLoading, networkId, transactions }: Props) {
  const { t } = useTranslation()
  const tokensById = useSelector((state) => tokensByIdSelector(state, [networkId]))
  const networkName = NETWORK_NAMES[networkId]
  const fee = estimateFee(transactions, networkId, tokensById)
  if (!fee || !networkName) {
    Logger.warn(TAG, 'Insufficient information to display fee details', {
      networkName,
      transactions,
    })
    return null
  }

  return (
    <View testID="EstimatedNetworkFee">
      <Text style={styles.label}>
        {t('walletConnectRequest.estimatedNetworkFee', { networkName })}
      </Text>
      <View>
        <View style={isLoading && styles.hidden} aria-hidden={isLoading}>
          <FeeAmount
            {...fee}
            form="lines"
            style={styles.amount}
            secondStyle={styles.localAmount}
            testID="EstimatedNetworkFee/Amount"
          />
        </View>
        {isLoading && <Shimmer style={styles.placeholder} />}
      </View>
    </View>
  )
}

function estimateFee(
  serializable: SerializablePreparedTransaction[],
  networkId: NetworkId,
  tokensById: ReturnType<typeof tokensByIdSelector>
) {
  try {
    const transactions = getPreparedTransactions(serializable)
    const token = getFeeCurrencyToken(transactions, networkId, tokensById)
    if (!token) {
      Logger.warn(TAG, 'No fee token info found', { transactions: serializable, networkId })
      return undefined
    }
    const amount = getEstimatedGasFee(transactions).shiftedBy(-getFeeDecimals(transactions, token))
    return { tokenId: token.tokenId, amount }
  } catch (error) {
    Logger.warn(TAG, 'Failed to get estimated gas fee', error)
    return undefined
  }
}

const styles = StyleSheet.create({
  label: { ...typeScale.labelXSmall, color: Colors.gray4, marginBottom: Spacing.Tiny4 },
  amount: { ...typeScale.labelSemiBoldSmall, color: Colors.black },
  localAmount: { ...typeScale.bodyXSmall, color: Colors.gray4 },
  hidden: { opacity: 0 },
  placeholder: { width: 100 },
})
