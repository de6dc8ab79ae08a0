import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import TokenDisplay from 'src/components/connected/TokenDisplay'
import Text from 'src/components/Text'
import { getRecipientFromAddress } from 'src/recipients/recipient'
import { recipientInfoSelector } from 'src/recipients/selectors'
import { useSelector } from 'src/store/hooks'
import { Colors } from 'src/styles/colors'
import { typeScale } from 'src/styles/fonts'
import { Spacing } from 'src/styles/styles'
import { tokensListSelector } from 'src/tokens/selectors'
import { inWholeTokens } from 'src/tokens/units'
import type { Payment } from 'src/walletConnect/paymentsOf'
import type { NetworkId } from 'src/web3/networks'
import { maxUint160 } from 'viem'

interface Props {
  payment: Payment
  networkId: NetworkId
}

/** How much goes to whom. */
export default function PaymentDetails({ payment, networkId }: Props) {
  const { amount, token: address, payee = '', isAllowance } = payment
  const { t } = useTranslation()
  const tokens = useSelector((state) =>
    tokensListSelector(state, { networkIds: [networkId], includePositionTokens: true })
  )
  const token = tokens.find((each) => (address ? each.address === address : each.isNative))
  const { name } = getRecipientFromAddress(payee, useSelector(recipientInfoSelector))
  // Dapps that want no limit name the highest number of one type or another.
  const isUnlimited = amount >= maxUint160
  const inTokens = token && {
    amount: inWholeTokens(`${amount}`, token.decimals),
    tokenId: token.tokenId,
  }

  return (
    <View style={styles.parts} testID="WalletConnectRequest/Payment">
      <View>
        <Text style={styles.label}>
          {t(token || isUnlimited ? 'amount' : 'tokenImport.input.tokenAddress')}
        </Text>
        {isUnlimited ? (
          <Text style={styles.value}>
            {t('walletConnectRequest.unlimited', { tokenSymbol: token?.symbol ?? address })}
          </Text>
        ) : inTokens ? (
          <>
            <TokenDisplay {...inTokens} showLocalAmount={false} style={styles.value} />
            <TokenDisplay {...inTokens} style={styles.detail} />
          </>
        ) : (
          // Only the token's decimals would tell how much it is.
          <Text style={styles.address}>{address}</Text>
        )}
      </View>
      {!!payee && (
        <View>
          <Text style={styles.label}>{t(isAllowance ? 'walletConnectRequest.spender' : 'to')}</Text>
          {!!name && (
            <Text style={styles.value} numberOfLines={2}>
              {name}
            </Text>
          )}
          <Text style={styles.address}>{payee}</Text>
        </View>
      )}
    </View>
  )
}

const styles = StyleSheet.create({
  parts: { gap: Spacing.Smallest8 },
  label: { ...typeScale.labelXSmall, color: Colors.gray4, marginBottom: Spacing.Tiny4 },
  value: { ...typeScale.labelSemiBoldSmall, color: Colors.black },
  address: { ...typeScale.bodySmall, color: Colors.black },
  detail: { ...typeScale.bodyXSmall, color: Colors.gray4 },
})
