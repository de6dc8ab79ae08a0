import { sha256 } from '@noble/hashes/sha2'
import { bytesToHex, hexToBytes } from '@noble/hashes/utils'
import { pincodeTypeSelector } from 'src/account/selectors'
import { PincodeType } from 'src/account/types'
import { AppAnalytics } from 'src/analytics/AppAnalytics'
import { AuthenticationEvents, OnboardingEvents } from 'src/analytics/Events'
import { translator } from 'src/i18n/translator'
import { closeScreen, navigate } from 'src/navigator/NavigationService'
import { Screens } from 'src/navigator/Screens'
import {
  clearPasswordCaches,
  DEFAULT_CACHE_ACCOUNT,
  getCachedPassword,
  getCachedPasswordHash,
  getCachedPepper,
  getCachedPin,
  setCachedPassword,
  setCachedPasswordHash,
  setCachedPepper,
  setCachedPin,
} from 'src/pincode/PasswordCache'
import { isPinValid } from 'src/pincode/pinRules'
import type { PinJudge } from 'src/pincode/types'
import { randomBytes } from 'src/platform/random'
import {
  isUserCancelledError,
  removeStoredItem,
  retrieveStoredItem,
  storeItem,
  storeItemsTogether,
} from 'src/storage/keychain'
import { currentState } from 'src/store/currentStore'
import { ensureError } from 'src/utils/ensureError'
import { Logger } from 'src/utils/Logger'
import { isValidAddress, normalizeAddress } from 'src/web3/address'
import { currentAccountSelector } from 'src/web3/selectors'
import { call, select } from 'typed-redux-saga'

const TAG = 'pincode/authentication'

export const PEPPER_STORAGE_KEY = 'PEPPER'
export const SIGNED_MESSAGE_STORAGE_KEY = 'SIGNED_MESSAGE'
/** Holds the PIN itself, behind the device's biometry. */
export const PIN_STORAGE_KEY = 'PIN'
/** Holds the key of the keyless backup, encrypted under the password. */
export const KEYLESS_BACKUP_STORAGE_KEY = 'secp256k1PrivateKey'
const PEPPER_BYTES = 64

/** What a PIN request is rejected with when the user leaves the PIN screen: a text, not an error. */
export const CANCELLED_PIN_INPUT = 'CANCELLED_PIN_INPUT'

/** The phone's biometry prompt needs this long to leave the screen. */
export const BIOMETRY_VERIFICATION_DELAY = 800
/** A browser may have to fetch the screen first; a navigator that isn't ready never opens it. */
const PIN_SCREEN_OPENS_WITHIN_MS = 30_000
const REFUSAL_SHARED_MS = 500

const wait = (ms: number) => new Promise((resolve) => setTimeout(resolve, ms))

// The password: a random text of this device, followed by the PIN

let loadingPepper: Promise<string> | undefined

async function loadPepper(): Promise<string> {
  const stored = await retrieveStoredItem(PEPPER_STORAGE_KEY)
  if (stored) {
    return stored
  }
  Logger.debug(TAG, 'No stored pepper, generating new pepper and storing it to the keychain')
  const pepper = bytesToHex(randomBytes(PEPPER_BYTES))
  await storeItem({ key: PEPPER_STORAGE_KEY, value: pepper })
  return pepper
}

export async function retrieveOrGeneratePepper(account = DEFAULT_CACHE_ACCOUNT): Promise<string> {
  const cached = getCachedPepper(account)
  if (cached) {
    return cached
  }
  loadingPepper ??= loadPepper().finally(() => {
    loadingPepper = undefined
  })
  const pepper = await loadingPepper
  setCachedPepper(account, pepper)
  return pepper
}

export const getPasswordForPin = async (pin: string) => (await retrieveOrGeneratePepper()) + pin

/** The digits of the PIN count as hex digits, like those of the pepper before them. */
const getPasswordHash = (password: string) => bytesToHex(sha256(hexToBytes(password)))

export { getPasswordHash as _getPasswordHash }

export const getPasswordHashForPin = async (pin: string) =>
  getPasswordHash(await getPasswordForPin(pin))

export function passwordHashStorageKey(account: string): string {
  if (!isValidAddress(account)) {
    throw new Error('Expecting valid address for computing storage key')
  }
  return `PASSWORD_HASH-${normalizeAddress(account)}`
}

export async function storePasswordHash(hash: string, account: string): Promise<void> {
  await storeItem({ key: passwordHashStorageKey(account), value: hash })
  setCachedPasswordHash(account, hash)
}

export async function retrievePasswordHash(account: string): Promise<string | null> {
  const cached = getCachedPasswordHash(account)
  if (cached) {
    return cached
  }
  const tag = `${TAG}@retrievePasswordHash`
  let hash: string | null
  try {
    hash = await retrieveStoredItem(passwordHashStorageKey(account))
  } catch (error) {
    Logger.error(tag, 'Error retrieving hash', error, true)
    return null
  }
  if (!hash) {
    Logger.warn(tag, 'No password hash found in store')
    return null
  }
  setCachedPasswordHash(account, hash)
  return hash
}

// The PIN behind the device's biometry

const biometryPrompt = () => ({
  title: translator.t('unlockWithBiometryPrompt'),
  cancel: translator.t('cancel'),
})

export const storePinWithBiometry = (pin: string): Promise<void> =>
  storeItem({
    key: PIN_STORAGE_KEY,
    value: pin,
    options: { boundToBiometry: true, prompt: biometryPrompt() },
  })

export async function getPincodeWithBiometry(): Promise<string> {
  try {
    AppAnalytics.track(AuthenticationEvents.get_pincode_with_biometry_start)
    const pin = await retrieveStoredItem(PIN_STORAGE_KEY, { prompt: biometryPrompt() })
    if (!pin) {
      throw new Error('Failed to retrieve pin with biometry, recieved null value')
    }
    AppAnalytics.track(AuthenticationEvents.get_pincode_with_biometry_complete)
    setCachedPin(DEFAULT_CACHE_ACCOUNT, pin)
    await wait(BIOMETRY_VERIFICATION_DELAY)
    return pin
  } catch (error) {
    AppAnalytics.track(AuthenticationEvents.get_pincode_with_biometry_error)
    Logger.warn(TAG, 'Failed to retrieve pin with biometry', error)
    throw error
  }
}

/** The caller sets the PIN type afterwards. */
export async function setPincodeWithBiometry(): Promise<void> {
  const pin = getCachedPin(DEFAULT_CACHE_ACCOUNT) ?? (await requestPincodeInput(true, true))
  try {
    await storePinWithBiometry(pin)
    await wait(BIOMETRY_VERIFICATION_DELAY)
  } catch (error) {
    Logger.warn(TAG, 'Failed to save pin with biometry', error)
    throw error
  }
}

export const removeStoredPin = () => removeStoredItem(PIN_STORAGE_KEY)

/** The hash of the PIN that was chosen or typed last. Unlike the cached PIN it stays until the app ends. */
let lastPinHash: string | undefined

/** Keeps a PIN that the user has just chosen or typed for whatever needs it next. */
export async function rememberPin(pin: string): Promise<void> {
  clearPasswordCaches() // a password made of an earlier PIN must not be used any more
  setCachedPin(DEFAULT_CACHE_ACCOUNT, pin)
  try {
    lastPinHash = await getPasswordHashForPin(pin)
  } catch (error) {
    lastPinHash = undefined
    Logger.error(TAG, 'Could not keep the hash of the PIN', error, true)
  }
}

/**
 * Judges a PIN that no stored hash can prove, because there is no account yet. The wallet will be
 * encrypted under it, so it must be the one that was chosen, or else be typed twice.
 */
function judgeUnprovenPin(): PinJudge {
  let first: string | undefined
  return async (pin) => {
    if (lastPinHash) {
      const isChosenPin = (await getPasswordHashForPin(pin)) === lastPinHash
      return isChosenPin ? null : { errorText: translator.t('incorrectPin') }
    }
    if (first === undefined) {
      if (!isPinValid(pin)) {
        return { errorText: translator.t('pincodeSet.invalidPin') }
      }
      first = pin
      return { subtitle: translator.t('pincodeSet.verify') }
    }
    if (pin === first) {
      return null
    }
    first = undefined
    return { errorText: translator.t('pincodeSet.pinsDontMatch') }
  }
}

/** Opens the PIN screen. Rejects with `CANCELLED_PIN_INPUT` when the user leaves it. */
export async function requestPincodeInput(
  withVerification = true,
  closesAfter = true,
  account?: string,
  judgePin: PinJudge = judgeUnprovenPin()
): Promise<string> {
  const canVerify = withVerification && (currentAccountSelector(currentState()) ?? account)
  const pin = await new Promise<string>((resolve, reject) => {
    const limit = setTimeout(
      () => reject(new Error('The PIN screen could not be opened')),
      PIN_SCREEN_OPENS_WITHIN_MS
    )
    navigate(Screens.PincodeEnter, {
      onShow: () => clearTimeout(limit),
      onSuccess: resolve,
      onCancel: () => reject(CANCELLED_PIN_INPUT),
      withVerification,
      account,
      judgePin: canVerify ? undefined : judgePin,
    })
  })
  if (closesAfter) closeScreen(Screens.PincodeEnter)
  if (!pin) {
    throw new Error('Pincode confirmation returned empty pin')
  }
  await rememberPin(pin)
  return pin
}

/** @param account whose PIN it is, for when the app's state has no account. */
export async function getPincode(withVerification = true, account?: string): Promise<string> {
  const cached = getCachedPin(DEFAULT_CACHE_ACCOUNT)
  if (cached) {
    return cached
  }
  if (pincodeTypeSelector(currentState()) === PincodeType.PhoneAuth) {
    try {
      return await getPincodeWithBiometry()
    } catch (error) {
      if (!isUserCancelledError(error)) {
        Logger.warn(TAG, 'Failed to retrieve pin with biometry', error)
      }
    }
  }
  return requestPincodeInput(withVerification, true, account)
}

/** The request for the PIN that is under way, or that has just failed. */
let sharedRequest: Promise<string> | undefined

async function requestPassword(account: string, withVerification: boolean): Promise<string> {
  AppAnalytics.track(AuthenticationEvents.get_pincode_start)
  const pin = await getPincode(withVerification, account)
  AppAnalytics.track(AuthenticationEvents.get_pincode_complete)
  const password = await getPasswordForPin(pin)
  setCachedPassword(account, password)
  return password
}

/**
 * The password that encrypts the secrets in the keychain. Callers that come while the PIN is being
 * asked for, or just after the user has refused it, share the outcome.
 */
export async function getPassword(
  account: string,
  withVerification = true,
  storeHash = false
): Promise<string> {
  let password = sharedRequest ? await sharedRequest : getCachedPassword(account)
  if (!password) {
    sharedRequest = requestPassword(account, withVerification)
    const release = () => {
      sharedRequest = undefined
    }
    sharedRequest.then(release, () => setTimeout(release, REFUSAL_SHARED_MS))
    password = await sharedRequest
  }
  if (storeHash) {
    await storePasswordHash(getPasswordHash(password), account)
  }
  return password
}

export function* getPasswordSaga(account: string, withVerification?: boolean, storeHash?: boolean) {
  const pincodeType = yield* select(pincodeTypeSelector)
  switch (pincodeType) {
    case PincodeType.Unset:
      Logger.debug(`${TAG}@getPincode`, 'Pin has never been set')
      AppAnalytics.track(OnboardingEvents.pin_never_set)
      throw new Error('Pin has never been set')
    case PincodeType.CustomPin:
    case PincodeType.PhoneAuth:
      return yield* call(getPassword, account, withVerification, storeHash)
    default:
      throw new Error(`Unsupported Pincode Type ${pincodeType}`)
  }
}

/**
 * Has the user prove that they know the PIN, whatever is cached. It leaves the PIN screen open: the
 * caller's next screen closes it.
 */
export async function ensurePincode(): Promise<boolean> {
  const tag = 'NavigationService@ensurePincode'
  AppAnalytics.track(AuthenticationEvents.get_pincode_start)
  const pincodeType = pincodeTypeSelector(currentState())
  if (pincodeType === PincodeType.Unset) {
    Logger.error(tag, 'Pin has never been set')
    AppAnalytics.track(OnboardingEvents.pin_never_set)
    return false
  }
  if (pincodeType !== PincodeType.CustomPin && pincodeType !== PincodeType.PhoneAuth) {
    Logger.error(tag, `Unsupported Pincode Type ${pincodeType}`)
    return false
  }
  if (pincodeType === PincodeType.PhoneAuth) {
    try {
      await getPincodeWithBiometry()
      AppAnalytics.track(AuthenticationEvents.get_pincode_complete)
      return true
    } catch (error) {
      if (!isUserCancelledError(error)) {
        Logger.warn(tag, 'Retrieve PIN by biometry error', error)
      }
    }
  }
  try {
    await requestPincodeInput(true, false)
    AppAnalytics.track(AuthenticationEvents.get_pincode_complete)
    return true
  } catch (error) {
    if (error === CANCELLED_PIN_INPUT) {
      Logger.warn(tag, 'PIN entering cancelled')
    } else {
      Logger.error(tag, 'PIN entering error', ensureError(error))
    }
    AppAnalytics.track(AuthenticationEvents.get_pincode_error)
    return false
  }
}

// What else the keychain holds for the account

export const storeSignedMessage = (signedMessage: string): Promise<void> =>
  storeItem({ key: SIGNED_MESSAGE_STORAGE_KEY, value: signedMessage })

export const retrieveSignedMessage = () => retrieveStoredItem(SIGNED_MESSAGE_STORAGE_KEY)

/**
 * Removes what opens the wallet, and the items that it opens, as one change: on Android an item that is
 * half removed can't be read, and such a pepper would block every new wallet.
 *
 * @param othersStay wallets that need the pepper, too.
 */
export async function removeAccountLocally(
  account: string,
  secrets: string[] = [],
  othersStay = false
): Promise<void> {
  const names = [...secrets, PIN_STORAGE_KEY, SIGNED_MESSAGE_STORAGE_KEY]
  if (!othersStay) names.push(PEPPER_STORAGE_KEY)
  if (isValidAddress(account)) names.push(passwordHashStorageKey(account))
  await storeItemsTogether(Object.fromEntries(names.map((name) => [name, null])))
  clearPasswordCaches()
  lastPinHash = undefined
}
