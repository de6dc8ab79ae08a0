import { useTranslation } from 'react-i18next'
import { ScrollView, StyleSheet } from 'react-native'
import { AppAnalytics } from 'src/analytics/AppAnalytics'
import { NftEvents } from 'src/analytics/Events'
import Text from 'src/components/Text'
import Touchable from 'src/components/Touchable'
import Trans from 'src/i18n/Trans'
import RedLoadingSpinnerToInfo from 'src/icons/RedLoadingSpinnerToInfo'
import { navigate } from 'src/navigator/NavigationService'
import { Screens } from 'src/navigator/Screens'
import { Colors } from 'src/styles/colors'
import { typeScale } from 'src/styles/fonts'
import { Spacing } from 'src/styles/styles'
import { Logger } from 'src/utils/Logger'
import { useOnMount } from 'src/utils/useOnMount'

function contactSupport() {
  Logger.debug('NftsLoadErrorScreen', 'Support Contact pressed')
  navigate(Screens.SupportContact)
}

export default function NftsLoadError({ testID }: { testID?: string }) {
  const { t } = useTranslation()
  useOnMount(() => {
    AppAnalytics.track(NftEvents.nft_error_screen_open)
  })
  return (
    <ScrollView contentContainerStyle={styles.content} testID={testID}>
      <RedLoadingSpinnerToInfo />
      <Text accessibilityRole="header" style={styles.title}>
        {t('nftsLoadErrorScreen.loadErrorTitle')}
      </Text>
      <Text style={styles.text}>{t('nftsLoadErrorScreen.loadErrorSubtitle')}</Text>
      <Touchable onPress={contactSupport} testID="NftsLoadErrorScreen/ContactSupport">
        <Text style={styles.text}>
          <Trans i18nKey="nftsLoadErrorScreen.contactSupport">
            <Text style={styles.link} />
          </Trans>
        </Text>
      </Touchable>
    </ScrollView>
  )
}

const styles = StyleSheet.create({
  content: {
    flexGrow: 1,
    alignItems: 'center',
    justifyContent: 'center',
    gap: Spacing.Regular16,
    padding: Spacing.Thick24,
  },
  title: { ...typeScale.titleSmall, textAlign: 'center' },
  text: { ...typeScale.bodyMedium, color: Colors.gray3, textAlign: 'center' },
  link: { color: Colors.infoDark, textDecorationLine: 'underline' },
})
