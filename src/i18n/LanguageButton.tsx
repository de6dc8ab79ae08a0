import { useRoute } from '@react-navigation/native'
import { useTranslation } from 'react-i18next'
import { locales } from 'src/i18n/locales'
import { pushToStack } from 'src/navigator/NavigationService'
import { Screens } from 'src/navigator/Screens'
import TopBarTextButtonOnboarding from 'src/onboarding/TopBarTextButtonOnboarding'

/** Shows the app's language in the top bar and leads to the choice of another one. */
export default function LanguageButton() {
  const { t, i18n } = useTranslation()
  const route = useRoute()
  return (
    <TopBarTextButtonOnboarding
      title={locales[i18n.language]?.name ?? t('unknown')}
      onPress={() => pushToStack(Screens.LanguageModal, { nextScreen: route.name as Screens })}
      testID="LanguageButton"
    />
  )
}
