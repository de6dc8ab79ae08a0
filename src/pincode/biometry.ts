// The PIN in the keychain, behind the device's biometry.

import { AppAnalytics } from 'src/analytics/AppAnalytics'
import { AuthenticationEvents } from 'src/analytics/Events'
import { translator } from 'src/i18n/translator'
import { DEFAULT_CACHE_ACCOUNT, setCachedPin } from 'src/pincode/PasswordCache'
import { removeStoredItem, retrieveStoredItem, storeItem } from 'src/storage/keychain'
import { Logger } from 'src/utils/Logger'
import { pause } from 'src/utils/waiting'

const TAG = 'pincode/authentication'

export const PIN_STORAGE_KEY = 'PIN'

/** The phone's biometry prompt needs this long to leave the screen. */
export const BIOMETRY_VERIFICATION_DELAY = 800

/** Biometry was never set up here, or the phone has dropped the PIN since another face or finger was enrolled. */
export class NoPinBehindBiometry extends Error {}

const biometryPrompt = () => ({
  title: translator.t('unlockWithBiometryPrompt'),
  cancel: translator.t('cancel'),
})

export async function storePinWithBiometry(pin: string): Promise<void> {
  try {
    await storeItem({
      key: PIN_STORAGE_KEY,
      value: pin,
      options: { boundToBiometry: true, prompt: biometryPrompt() },
    })
  } catch (error) {
    Logger.warn(TAG, 'Failed to save pin with biometry', error)
    throw error
  }
}

export async function getPincodeWithBiometry(): Promise<string> {
  try {
    AppAnalytics.track(AuthenticationEvents.get_pincode_with_biometry_start)
    const pin = await retrieveStoredItem(PIN_STORAGE_KEY, { prompt: biometryPrompt() })
    if (!pin) {
      throw new NoPinBehindBiometry('Failed to retrieve pin with biometry, recieved null value')
    }
    AppAnalytics.track(AuthenticationEvents.get_pincode_with_biometry_complete)
    setCachedPin(DEFAULT_CACHE_ACCOUNT, pin)
    await pause(BIOMETRY_VERIFICATION_DELAY)
    return pin
  } catch (error) {
    AppAnalytics.track(AuthenticationEvents.get_pincode_with_biometry_error)
    Logger.warn(TAG, 'Failed to retrieve pin with biometry', error)
    throw error
  }
}

export const removeStoredPin = () => removeStoredItem(PIN_STORAGE_KEY)
