import { useTranslation } from 'react-i18next'
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native'
import TokenDisplay from 'src/components/connected/TokenDisplay'
import Text from 'src/components/Text'
import TokenIcon from 'src/components/TokenIcon'
import Touchable, { ringInside } from 'src/components/Touchable'
import Warning from 'src/icons/Warning'
import { textLength } from 'src/platform/textScaling'
import { Colors } from 'src/styles/colors'
import { typeScale } from 'src/styles/fonts'
import { Spacing } from 'src/styles/styles'
import OneLineAmount from 'src/tokens/OneLineAmount'
import type { TokenInfo } from 'src/tokens/types'
import { NETWORK_NAMES } from 'src/web3/networkNames'

interface Props {
  token: TokenInfo
  onPress?: () => void
  containerStyle?: StyleProp<ViewStyle>
  /** Takes the place of a value that can't be worked out. */
  balanceUsdErrorFallback?: string
  showPriceUsdUnavailableWarning?: boolean
  hideBalances?: boolean
}

/** A token, where it lives, and how much of it the wallet holds. */
export default function TokenBalanceItem({
  token,
  onPress,
  containerStyle,
  balanceUsdErrorFallback,
  showPriceUsdUnavailableWarning = false,
  hideBalances = false,
}: Props) {
  const { t } = useTranslation()
  const { tokenId, balance, bridge } = token
  const networkName = NETWORK_NAMES[token.networkId]

  const content = (
    <>
      <TokenIcon token={token} />
      <View style={styles.texts}>
        <View style={styles.line}>
          <View style={[styles.name, styles.words]}>
            <Text numberOfLines={2} style={[styles.title, styles.shrinking]}>
              {token.name}
            </Text>
            {showPriceUsdUnavailableWarning && !token.priceUsd && (
              <Warning color={Colors.errorDark} />
            )}
          </View>
          {!hideBalances && (
            <OneLineAmount style={styles.title}>
              <TokenDisplay
                amount={balance}
                tokenId={tokenId}
                showLocalAmount={false}
                hideSign
                isBalance
                style={styles.title}
                testID="TokenBalanceItem/Balance"
              />
            </OneLineAmount>
          )}
        </View>
        <View style={styles.line}>
          <Text numberOfLines={2} style={[styles.subtitle, styles.words]}>
            {networkName && t('assets.networkName', { networkName })}
          </Text>
          {!hideBalances && (
            <OneLineAmount style={styles.subtitle}>
              <TokenDisplay
                amount={balance}
                tokenId={tokenId}
                hideSign
                isBalance
                errorFallback={balanceUsdErrorFallback}
                style={styles.subtitle}
              />
            </OneLineAmount>
          )}
        </View>
        {!!bridge && <Text style={styles.bridge}>{t('assets.bridge', { bridge })}</Text>}
      </View>
    </>
  )
  return onPress ? (
    <Touchable
      onPress={onPress}
      style={[styles.row, ringInside, containerStyle]}
      testID="TokenBalanceItem"
    >
      {content}
    </Touchable>
  ) : (
    <View style={[styles.row, containerStyle]} testID="TokenBalanceItem">
      {content}
    </View>
  )
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: Spacing.Regular16,
    paddingVertical: Spacing.Small12,
    paddingHorizontal: Spacing.Regular16,
  },
  texts: { flex: 1 },
  line: { flexDirection: 'row', flexWrap: 'wrap', columnGap: Spacing.Smallest8 },
  // The words push the amount to the end of the line. One that leaves them too little goes below them,
  // so that with large texts all lines begin at the same edge.
  words: { flexGrow: 1, flexBasis: textLength(96) },
  name: { flexDirection: 'row', alignItems: 'center', gap: Spacing.Tiny4 },
  title: { ...typeScale.labelMedium, color: Colors.black },
  shrinking: { flexShrink: 1 },
  subtitle: { ...typeScale.bodySmall, color: Colors.gray3 },
  bridge: { ...typeScale.labelSmall, color: Colors.infoDark },
})
