import { useTranslation } from 'react-i18next'
import { AppAnalytics } from 'src/analytics/AppAnalytics'
import { SettingsEvents } from 'src/analytics/Events'
import ScreenLayout from 'src/components/ScreenLayout'
import { SettingsItemTextValue } from 'src/components/SettingsItem'
import { headerWithTitle } from 'src/navigator/headers/presets'
import { navigate } from 'src/navigator/NavigationService'
import { Screens } from 'src/navigator/Screens'
import { DynamicConfigs } from 'src/statsig/constants'
import { useDynamicConfigParams } from 'src/statsig/hooks'
import { StatsigDynamicConfigs } from 'src/statsig/types'
import { navigateToURI } from 'src/utils/linking'

export default function LegalSubmenu() {
  const { t } = useTranslation()
  const { links } = useDynamicConfigParams(DynamicConfigs[StatsigDynamicConfigs.APP_CONFIG])

  const showLicenses = () => {
    AppAnalytics.track(SettingsEvents.licenses_view)
    navigate(Screens.Licenses)
  }
  const showTerms = () => {
    AppAnalytics.track(SettingsEvents.tos_view)
    navigateToURI(links.tos)
  }

  return (
    <ScreenLayout>
      <SettingsItemTextValue
        testID="LegalSubmenu/Licenses"
        title={t('licenses')}
        onPress={showLicenses}
        showChevron
      />
      <SettingsItemTextValue
        testID="LegalSubmenu/Terms"
        title={t('termsOfServiceLink')}
        onPress={showTerms}
        isExternalLink
      />
      <SettingsItemTextValue
        testID="LegalSubmenu/Privacy"
        title={t('privacyPolicy')}
        onPress={() => navigateToURI(links.privacy)}
        isExternalLink
        borderless
      />
    </ScreenLayout>
  )
}

LegalSubmenu.navigationOptions = headerWithTitle('legal')
