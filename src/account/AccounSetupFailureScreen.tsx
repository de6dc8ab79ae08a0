import { useTranslation } from 'react-i18next'
import AccountErrorScreen from 'src/account/AccountErrorScreen'
import { noHeaderGestureDisabled } from 'src/navigator/headers/presets'
import { navigate } from 'src/navigator/NavigationService'
import { Screens } from 'src/navigator/Screens'
import { backButton } from 'src/platform/backButton'
import { useAsync } from 'src/utils/useAsync'
import { listStoredAccounts } from 'src/web3/KeychainAccounts'
import { hasPhrases } from 'src/web3/storedPhrases'

export default function AccounSetupFailureScreen() {
  const { t } = useTranslation()
  // Android deletes the keys of all wallets with the app, also of those that were set aside.
  const { result: mayDeleteApp = false } = useAsync(holdsNoWallet, [])
  return (
    <AccountErrorScreen
      title={t('accountSetupFailed')}
      description={t(
        mayDeleteApp ? 'accountSetupFailedDescription' : 'accountSetupFailedWalletStays'
      )}
      buttonLabel={t('closeApp')}
      onPress={() => backButton.exitApp()}
      secondaryButtonLabel={t('contactSupport')}
      onPressSecondary={() => navigate(Screens.SupportContact)}
      testID="AccountSetupFailure"
    />
  )
}

const holdsNoWallet = async () => (await listStoredAccounts()).length === 0 && !(await hasPhrases())

AccounSetupFailureScreen.navigationOptions = noHeaderGestureDisabled
