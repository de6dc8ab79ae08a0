import { useEffect, useRef } from 'react'
import { useTranslation } from 'react-i18next'
import { Image, StyleSheet, View } from 'react-native'
import { AppAnalytics } from 'src/analytics/AppAnalytics'
import { FiatExchangeEvents } from 'src/analytics/Events'
import { AppState } from 'src/app/types'
import ListItem from 'src/components/ListItem'
import ScreenLayout from 'src/components/ScreenLayout'
import Text from 'src/components/Text'
import { FiatExchangeFlow } from 'src/fiatExchanges/types'
import Trans from 'src/i18n/Trans'
import { fiatExchange } from 'src/images/Images'
import { headerWithBackButton } from 'src/navigator/headers/presets'
import { navigate } from 'src/navigator/NavigationService'
import { Screens } from 'src/navigator/Screens'
import { DynamicConfigs } from 'src/statsig/constants'
import { useDynamicConfigParams } from 'src/statsig/hooks'
import { StatsigDynamicConfigs } from 'src/statsig/types'
import { useSelector } from 'src/store/hooks'
import { Colors } from 'src/styles/colors'
import { typeScale } from 'src/styles/fonts'
import { Spacing } from 'src/styles/styles'
import FiatExchangeTokenBalance from 'src/tokens/FiatExchangeTokenBalance'
import { Logger } from 'src/utils/Logger'
import { navigateToURI } from 'src/utils/linking'

const options = [
  ['spend', FiatExchangeFlow.Spend],
  ['cashOut', FiatExchangeFlow.CashOut],
] as const

/** The ways to take money out of the wallet. */
export default function WithdrawSpend() {
  const { t } = useTranslation()
  const { links } = useDynamicConfigParams(DynamicConfigs[StatsigDynamicConfigs.APP_CONFIG])
  const appState = useSelector((state) => state.app.appState)
  const leftAt = useRef<number>(undefined)

  useEffect(() => {
    if (appState !== AppState.Active || leftAt.current === undefined) return
    Logger.debug('Time Elapsed', String(Date.now() - leftAt.current))
    leftAt.current = undefined
  }, [appState])

  const choose = (flow: FiatExchangeFlow) => {
    navigate(Screens.FiatExchangeCurrencyBottomSheet, { flow })
    AppAnalytics.track(FiatExchangeEvents.cico_landing_select_flow, { flow })
  }
  const openFundingPage = () => {
    if (links.funding) navigateToURI(links.funding)
    AppAnalytics.track(FiatExchangeEvents.cico_landing_how_to_fund)
    leftAt.current = Date.now()
  }

  return (
    <ScreenLayout
      testID="FiatExchange/scrollView"
      footer={
        <Text style={styles.subtitle} testID="otherFundingOptions">
          <Trans i18nKey="otherFundingOptions">
            <Text accessibilityRole="link" style={styles.link} onPress={openFundingPage} />
          </Trans>
        </Text>
      }
      footerStyle={styles.footer}
    >
      <View style={styles.top}>
        <View style={styles.balance}>
          <FiatExchangeTokenBalance />
        </View>
        <Image source={fiatExchange} style={styles.picture} resizeMode="contain" aria-hidden />
      </View>
      {options.map(([name, flow]) => (
        <ListItem key={name} onPress={() => choose(flow)} testID={name}>
          <Text style={styles.title}>{t(`fiatExchangeFlow.${name}.fiatExchangeTitle`)}</Text>
          <Text style={styles.subtitle}>{t(`fiatExchangeFlow.${name}.fiatExchangeSubtitle`)}</Text>
        </ListItem>
      ))}
    </ScreenLayout>
  )
}

WithdrawSpend.navigationOptions = headerWithBackButton

const styles = StyleSheet.create({
  top: { flexDirection: 'row', alignItems: 'center', padding: Spacing.Regular16 },
  balance: { flex: 1 },
  picture: { width: 96, height: 96 },
  title: { ...typeScale.labelMedium, color: Colors.black },
  subtitle: { ...typeScale.bodySmall, color: Colors.gray4 },
  footer: { paddingHorizontal: Spacing.Regular16 },
  link: { textDecorationLine: 'underline' },
})
