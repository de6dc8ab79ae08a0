// The PIN in the keychain, behind the device's biometry.

import { AppAnalytics } from 'src/analytics/AppAnalytics'
import { AuthenticationEvents } from 'src/analytics/Events'
import { translator } from 'src/i18n/translator'
import { DEFAULT_CACHE_ACCOUNT, setCachedPin } from 'src/pincode/PasswordCache'
import { type Items, retrieveStoredItem, storeItem, storeItemsTogether } from 'src/storage/keychain'
import { Logger } from 'src/utils/Logger'
import { pause } from 'src/utils/waiting'

const TAG = 'pincode/authentication'

const PIN_STORAGE_KEY = 'PIN'

/**
 * Names the items that hold PINs, that of the wallet in use first: the keychain lists none that biometry guards.
 * A phone that has had one wallet needs no such list.
 */
const PIN_ITEMS_STORAGE_KEY = 'PIN_ITEMS'

/** The phone's biometry prompt needs this long to leave the screen. */
export const BIOMETRY_VERIFICATION_DELAY = 800

/** Biometry was never set up here, or the phone has dropped the PIN since another face or finger was enrolled. */
export class NoPinBehindBiometry extends Error {}

const biometryPrompt = () => ({
  title: translator.t('unlockWithBiometryPrompt'),
  cancel: translator.t('cancel'),
})

export async function listPinItems(): Promise<string[]> {
  const names = await retrieveStoredItem(PIN_ITEMS_STORAGE_KEY)
  return names ? JSON.parse(names) : [PIN_STORAGE_KEY]
}

/** That of the wallet in use, if its biometry is on. */
export const ownPinItem = async () => (await listPinItems())[0]!

const listOf = (names: string[]): Items => ({
  [PIN_ITEMS_STORAGE_KEY]: names.length ? JSON.stringify(names) : null,
})

/** Makes an item that of the wallet in use. */
export async function putPinItemFirst(name: string) {
  const names = await listPinItems()
  if (names[0] !== name) {
    await storeItemsTogether(listOf([name, ...names.filter((other) => other !== name)]))
  }
}

/** @param isNew leaves the items alone that exist: each may hold the only copy of another wallet's PIN. */
export async function storePinWithBiometry(pin: string, isNew = false): Promise<void> {
  try {
    const name = isNew ? `${PIN_STORAGE_KEY}--${new Date().toISOString()}` : await ownPinItem()
    await storeItem({
      key: name,
      value: pin,
      options: { boundToBiometry: true, prompt: biometryPrompt() },
    })
    await putPinItemFirst(name)
  } catch (error) {
    Logger.warn(TAG, 'Failed to save pin with biometry', error)
    throw error
  }
}

export async function getPincodeWithBiometry(item?: string): Promise<string> {
  try {
    AppAnalytics.track(AuthenticationEvents.get_pincode_with_biometry_start)
    const name = item ?? (await ownPinItem())
    const pin = await retrieveStoredItem(name, { prompt: biometryPrompt() })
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

/** The changes that take the PIN of the wallet in use from behind biometry, or those of all wallets. */
export async function withoutPin(ofAll = false): Promise<Items> {
  const [own, ...others] = await listPinItems()
  const removed = ofAll ? [own!, ...others] : [own!]
  return {
    ...Object.fromEntries(removed.map((name) => [name, null])),
    ...listOf(ofAll ? [] : others),
  }
}

export const removeStoredPin = async () => storeItemsTogether(await withoutPin())
