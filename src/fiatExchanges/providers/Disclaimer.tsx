import { useState } from 'react'
import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { AppAnalytics } from 'src/analytics/AppAnalytics'
import { FiatExchangeEvents } from 'src/analytics/Events'
import Dialog from 'src/components/Dialog'
import Text from 'src/components/Text'
import type { CICOFlow } from 'src/fiatExchanges/types'
import Trans from 'src/i18n/Trans'
import { navigate } from 'src/navigator/NavigationService'
import { Screens } from 'src/navigator/Screens'
import { DynamicConfigs } from 'src/statsig/constants'
import { useDynamicConfigParams, useFeatureGate } from 'src/statsig/hooks'
import { StatsigDynamicConfigs, StatsigFeatureGates } from 'src/statsig/types'
import { Colors } from 'src/styles/colors'
import { typeScale } from 'src/styles/fonts'
import { Spacing } from 'src/styles/styles'
import { useOnMount } from 'src/utils/useOnMount'

/** The small print under the offers. */
export default function Disclaimer({ flow, isLimited }: { flow: CICOFlow; isLimited: boolean }) {
  const { t } = useTranslation()
  const isUkVariant = useFeatureGate(StatsigFeatureGates.SHOW_UK_COMPLIANT_VARIANT)
  const { links } = useDynamicConfigParams(DynamicConfigs[StatsigDynamicConfigs.APP_CONFIG])
  const learnMore = () => links.funding && navigate(Screens.WebViewScreen, { uri: links.funding })
  return (
    <View style={styles.texts}>
      {isUkVariant && <Text style={styles.text}>{t('selectProviderScreen.disclaimerUK')}</Text>}
      {isLimited ? (
        <LimitedPaymentMethods flow={flow} />
      ) : (
        <Text style={styles.text}>
          <Trans i18nKey="selectProviderScreen.disclaimer">
            <Text accessibilityRole="link" style={styles.link} onPress={learnMore} />
          </Trans>
        </Text>
      )}
    </View>
  )
}

function LimitedPaymentMethods({ flow }: { flow: CICOFlow }) {
  const { t } = useTranslation()
  const [isExplained, setIsExplained] = useState(false)
  useOnMount(() => {
    AppAnalytics.track(FiatExchangeEvents.cico_providers_unavailable_impression, { flow })
  })
  const explain = () => {
    AppAnalytics.track(FiatExchangeEvents.cico_providers_unavailable_selected, { flow })
    setIsExplained(true)
  }
  const close = () => setIsExplained(false)
  return (
    <>
      <Text style={styles.text}>
        <Trans i18nKey="selectProviderScreen.disclaimerWithSomePaymentsUnavailable">
          <Text accessibilityRole="link" style={styles.link} onPress={explain} />
        </Trans>
      </Text>
      <Dialog
        isVisible={isExplained}
        title={t('selectProviderScreen.whyMissingPayments')}
        actionText={t('selectProviderScreen.dismiss')}
        actionPress={close}
      >
        {t('selectProviderScreen.missingPaymentsExplained')}
      </Dialog>
    </>
  )
}

const styles = StyleSheet.create({
  texts: { padding: Spacing.Regular16, gap: Spacing.Regular16 },
  text: { ...typeScale.bodySmall, color: Colors.gray4 },
  link: { textDecorationLine: 'underline' },
})
