import type { NativeStackScreenProps } from '@react-navigation/native-stack'
import { useTranslation } from 'react-i18next'
import { Image, StyleSheet } from 'react-native'
import { AppAnalytics } from 'src/analytics/AppAnalytics'
import { FiatExchangeEvents } from 'src/analytics/Events'
import Button, { BtnSizes } from 'src/components/Button'
import ScreenLayout from 'src/components/ScreenLayout'
import Text from 'src/components/Text'
import { providerLogosSelector } from 'src/fiatExchanges/selectors'
import { fiatExchange } from 'src/images/Images'
import { noHeaderGestureDisabled } from 'src/navigator/headers/presets'
import { navigateHome } from 'src/navigator/NavigationService'
import type { Screens } from 'src/navigator/Screens'
import type { StackParamList } from 'src/navigator/types'
import { useSelector } from 'src/store/hooks'
import { typeScale } from 'src/styles/fonts'
import { Spacing } from 'src/styles/styles'
import { useOnMount } from 'src/utils/useOnMount'

type Props = NativeStackScreenProps<StackParamList, Screens.CashInSuccess>

/** Where a provider's page leads once it has taken the order. */
export default function CashInSuccessScreen({ route }: Props) {
  const provider = route.params?.provider
  // Anybody can send a link that leads here, with any words for a name.
  const known = Object.keys(useSelector(providerLogosSelector)).find(
    (name) => name.toLowerCase() === provider?.toLowerCase()
  )
  const { t } = useTranslation()
  useOnMount(() => {
    AppAnalytics.track(FiatExchangeEvents.cash_in_success, { provider })
  })
  return (
    <ScreenLayout
      contentStyle={styles.content}
      footer={
        <Button
          text={t('continue')}
          size={BtnSizes.FULL}
          onPress={() => navigateHome()}
          testID="SuccessContinue"
        />
      }
    >
      <Image source={fiatExchange} resizeMode="contain" aria-hidden />
      <Text accessibilityRole="header" style={styles.title}>
        {t('cicoSuccess.title')}
      </Text>
      <Text style={styles.body}>
        {known
          ? t('cicoSuccess.bodyWithProvider', { provider: known })
          : t('cicoSuccess.bodyWithoutProvider')}
      </Text>
    </ScreenLayout>
  )
}

CashInSuccessScreen.navigationOptions = noHeaderGestureDisabled

const styles = StyleSheet.create({
  content: { alignItems: 'center', justifyContent: 'center', gap: 16, padding: Spacing.Thick24 },
  title: { ...typeScale.titleMedium, textAlign: 'center' },
  body: { ...typeScale.bodyMedium, textAlign: 'center' },
})
