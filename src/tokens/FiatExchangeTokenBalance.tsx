import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { AppAnalytics } from 'src/analytics/AppAnalytics'
import { FiatExchangeEvents } from 'src/analytics/Events'
import Text from 'src/components/Text'
import Touchable from 'src/components/Touchable'
import ForwardChevron from 'src/icons/ForwardChevron'
import { navigateClearingStack } from 'src/navigator/NavigationService'
import { Screens } from 'src/navigator/Screens'
import { Colors } from 'src/styles/colors'
import { typeScale } from 'src/styles/fonts'
import { Spacing } from 'src/styles/styles'
import { useTokensWithTokenBalance, useTotalTokenBalance } from 'src/tokens/hooks'
import TokenBalance from 'src/tokens/wallet/TokenBalance'

/** The total above the ways to add and to withdraw money. With several tokens it leads to their list. */
export default function FiatExchangeTokenBalance() {
  const { t } = useTranslation()
  const totalBalance = useTotalTokenBalance()
  const hasSeveralTokens = useTokensWithTokenBalance().length > 1

  const openWallet = () => {
    AppAnalytics.track(FiatExchangeEvents.cico_landing_token_balance, {
      totalBalance: totalBalance?.toFixed(),
    })
    navigateClearingStack(Screens.TabNavigator, { initialScreen: Screens.TabWallet })
  }

  const label = <Text style={styles.label}>{t('totalValue')}</Text>
  return (
    <View testID="FiatExchangeTokenBalance">
      {hasSeveralTokens ? (
        <Touchable onPress={openWallet} hitSlop={hitSlop} style={styles.link} testID="ViewBalances">
          {label}
          <ForwardChevron height={13} color={Colors.gray3} />
        </Touchable>
      ) : (
        label
      )}
      <TokenBalance style={typeScale.titleMedium} />
    </View>
  )
}

const hitSlop = { top: 12, bottom: 12 }

const styles = StyleSheet.create({
  link: { flexDirection: 'row', alignItems: 'center', gap: Spacing.Smallest8 },
  label: { ...typeScale.labelMedium, color: Colors.gray3 },
})
