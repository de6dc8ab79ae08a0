/*
 * Lists the app's languages and switches to the one that the user picks. The same component serves
 * two routes, and the optional nextScreen parameter decides both where a choice leads and whether
 * checkboxes appear. Picking starts the language change, schedules the navigation for the next
 * frame and reports the choice, without waiting for the change to finish.
 */
import type {
  NativeStackNavigationOptions,
  NativeStackScreenProps,
} from '@react-navigation/native-stack'
import { useTranslation } from 'react-i18next'
import { StyleSheet } from 'react-native'
import { AppAnalytics } from 'src/analytics/AppAnalytics'
import { SettingsEvents } from 'src/analytics/Events'
import ScreenLayout from 'src/components/ScreenLayout'
import SelectionOption from 'src/components/SelectionOption'
import Text from 'src/components/Text'
import { localesList } from 'src/i18n/locales'
import { useChangeLanguage } from 'src/i18n/useChangeLanguage'
import { emptyHeader, headerWithBackButton } from 'src/navigator/headers/presets'
import { navigate } from 'src/navigator/NavigationService'
import { Screens } from 'src/navigator/Screens'
import type { StackParamList } from 'src/navigator/types'
import { typeScale } from 'src/styles/fonts'
import { Spacing } from 'src/styles/styles'

type Props = NativeStackScreenProps<StackParamList, Screens.Language | Screens.LanguageModal>

export default function LanguageScreen({ route }: Props) {
  const { t, i18n } = useTranslation()
  const changeLanguage = useChangeLanguage()
  // The parameters themselves may be missing, hence the optional chaining; choose then falls back
  // to the welcome screen.
  const nextScreen = route.params?.nextScreen

  const choose = (_name: string, code: string) => {
    // Deliberately not awaited: navigation doesn't depend on how long the change takes.
    void changeLanguage(code)
    // The choice is drawn before the screen goes.
    requestAnimationFrame(() => navigate((nextScreen ?? Screens.Welcome) as Screens.Welcome))
    AppAnalytics.track(SettingsEvents.language_select, { language: code })
  }

  // A row is selected only if its code equals the current language exactly, so "en" would mark no
  // row where the list has "en-US".
  return (
    <ScreenLayout>
      <Text style={styles.title} accessibilityRole="header" testID="ChooseLanguageTitle">
        {t('selectLanguage')}
      </Text>
      {localesList.map(({ code, name }) => (
        <SelectionOption
          key={code}
          text={name}
          data={code}
          isSelected={code === i18n.language}
          hideCheckboxes={!nextScreen}
          onSelect={choose}
          testID={`ChooseLanguage/${code}`}
        />
      ))}
    </ScreenLayout>
  )
}

// As the first screen of a stack there is nothing to return to, so the header stays empty.
LanguageScreen.navigationOptions = ({
  navigation,
}: Pick<Props, 'navigation'>): NativeStackNavigationOptions =>
  navigation.canGoBack() ? headerWithBackButton : emptyHeader

const styles = StyleSheet.create({
  title: { ...typeScale.titleMedium, margin: Spacing.Regular16 },
})
