import { useTranslation } from 'react-i18next'
import AccountErrorScreen from 'src/account/AccountErrorScreen'
import { startStoreWipeRecovery } from 'src/account/actions'
import { ErrorMessages } from 'src/alert/ErrorMessages'
import { noHeaderGestureDisabled } from 'src/navigator/headers/presets'
import { navigate } from 'src/navigator/NavigationService'
import { firstOnboardingScreen } from 'src/onboarding/steps'
import { requestPincodeInput } from 'src/pincode/authentication'
import { checkPin } from 'src/pincode/checkPin'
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
      // The keychain may hold wallets that were given up, too. The PIN tells which one is meant.
      const accounts = (await getKeychainAccounts()).getAccounts().reverse()
      let account = ''
      await requestPincodeInput(false, false, undefined, async (pin) => {
        for (account of accounts) {
          if (await checkPin(pin, account)) return null
        }
        return { errorText: t(ErrorMessages.INCORRECT_PIN) }
      })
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
