import { useTranslation } from 'react-i18next'
import AccountErrorScreen from 'src/account/AccountErrorScreen'
import { noHeaderGestureDisabled } from 'src/navigator/headers/presets'
import { navigate } from 'src/navigator/NavigationService'
import { Screens } from 'src/navigator/Screens'
import { backButton } from 'src/platform/backButton'

export default function AccounSetupFailureScreen() {
  const { t } = useTranslation()
  return (
    <AccountErrorScreen
      title={t('accountSetupFailed')}
      description={t('accountSetupFailedDescription')}
      buttonLabel={t('closeApp')}
      onPress={() => backButton.exitApp()}
      secondaryButtonLabel={t('contactSupport')}
      onPressSecondary={() => navigate(Screens.SupportContact)}
      testID="AccountSetupFailure"
    />
  )
}

AccounSetupFailureScreen.navigationOptions = noHeaderGestureDisabled
