import { useTranslation } from 'react-i18next'
import { AppAnalytics } from 'src/analytics/AppAnalytics'
import { SettingsEvents } from 'src/analytics/Events'
import { hapticFeedbackSet } from 'src/app/actions'
import { hapticFeedbackEnabledSelector } from 'src/app/selectors'
import ScreenLayout from 'src/components/ScreenLayout'
import { SettingsItemSwitch, SettingsItemTextValue } from 'src/components/SettingsItem'
import { locales } from 'src/i18n/locales'
import { currentLanguageSelector } from 'src/i18n/selectors'
import { useLocalCurrencyCode } from 'src/localCurrency/hooks'
import { headerWithTitle } from 'src/navigator/headers/presets'
import { navigate } from 'src/navigator/NavigationService'
import { Screens } from 'src/navigator/Screens'
import { useDispatch, useSelector } from 'src/store/hooks'

export default function PreferencesSubmenu() {
  const { t } = useTranslation()
  const dispatch = useDispatch()
  const language = useSelector(currentLanguageSelector)
  const currencyCode = useLocalCurrencyCode()
  const isHapticFeedbackEnabled = useSelector(hapticFeedbackEnabledSelector)

  const setHapticFeedback = (enabled: boolean) => {
    dispatch(hapticFeedbackSet(enabled))
    AppAnalytics.track(SettingsEvents.settings_haptic_feedback, { enabled })
  }

  return (
    <ScreenLayout>
      <SettingsItemTextValue
        testID="PreferencesSubmenu/Language"
        title={t('languageSettings')}
        value={locales[language ?? '']?.name ?? t('unknown')}
        onPress={() => navigate(Screens.Language, { nextScreen: Screens.PreferencesSubmenu })}
        showChevron
      />
      <SettingsItemTextValue
        testID="PreferencesSubmenu/ChangeCurrency"
        title={t('localCurrencySetting')}
        value={currencyCode}
        onPress={() => navigate(Screens.SelectLocalCurrency)}
        showChevron
      />
      <SettingsItemSwitch
        testID="PreferencesSubmenu/HapticToggle"
        title={t('hapticFeedback')}
        value={isHapticFeedbackEnabled}
        onValueChange={setHapticFeedback}
      />
    </ScreenLayout>
  )
}

PreferencesSubmenu.navigationOptions = headerWithTitle('preferences')
