import { useTranslation } from 'react-i18next'
import AccountErrorScreen from 'src/account/AccountErrorScreen'
import { startStoreWipeRecovery } from 'src/account/actions'
import { noHeaderGestureDisabled } from 'src/navigator/headers/presets'
import { navigate } from 'src/navigator/NavigationService'
import { firstOnboardingScreen } from 'src/onboarding/steps'
import { requestPincodeInput } from 'src/pincode/authentication'
import { useDispatch } from 'src/store/hooks'
import { ensureError } from 'src/utils/ensureError'
import { Logger } from 'src/utils/Logger'
import { getKeychainAccounts } from 'src/web3/contracts'

const TAG = 'StoreWipeRecoveryScreen'

/** The keys are still here, but the app has lost its state: the PIN leads back to the wallet. */
export default function StoreWipeRecoveryScreen() {
  const { t } = useTranslation()
  const dispatch = useDispatch()

  const goToOnboarding = async () => {
    try {
      const keychainAccounts = await getKeychainAccounts()
      const [account] = keychainAccounts.getAccounts()
      if (!account) {
        throw new Error('The keychain holds no account to recover')
      }
      await requestPincodeInput(true, false, account)
      dispatch(startStoreWipeRecovery(account))
      navigate(firstOnboardingScreen({ recoveringFromStoreWipe: true }))
    } catch (error) {
      Logger.error(`${TAG}@goToOnboarding`, 'PIN error', ensureError(error))
    }
  }

  return (
    <AccountErrorScreen
      title={t('storeRecoveryTitle')}
      description={t('storeRecoveryBody')}
      buttonLabel={t('storeRecoveryButton')}
      onPress={goToOnboarding}
      testID="StoreWipeRecovery"
    />
  )
}

StoreWipeRecoveryScreen.navigationOptions = noHeaderGestureDisabled
