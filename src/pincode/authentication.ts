// Whoever needs the PIN, or the password made of it, gets it here: from the cache, by biometry or from the PIN screen.

import { pincodeTypeSelector } from 'src/account/selectors'
import { PincodeType } from 'src/account/types'
import { AppAnalytics } from 'src/analytics/AppAnalytics'
import { AuthenticationEvents, OnboardingEvents } from 'src/analytics/Events'
import { checkKeylessBackup } from 'src/keylessBackup/actions'
import { getPincodeWithBiometry } from 'src/pincode/biometry'
import {
  DEFAULT_CACHE_ACCOUNT,
  getCachedPassword,
  getCachedPin,
  setCachedPassword,
} from 'src/pincode/PasswordCache'
import {
  _getPasswordHash,
  getPasswordForPin,
  isOfLastPin,
  storePasswordHash,
} from 'src/pincode/password'
import { isPinInputCancelled, requestPincodeInput } from 'src/pincode/requestPincodeInput'
import { currentState, dispatch } from 'src/store/currentStore'
import { ensureError } from 'src/utils/ensureError'
import { Logger } from 'src/utils/Logger'
import { call, select } from 'typed-redux-saga'

const TAG = 'pincode/authentication'

const REFUSAL_SHARED_MS = 500

const biometryIfOn = () =>
  pincodeTypeSelector(currentState()) === PincodeType.PhoneAuth ? getPincodeWithBiometry : undefined

/** @param account whose PIN it is, for when the app's state has no account. */
export const getPincode = async (withVerification = true, account?: string): Promise<string> =>
  getCachedPin(DEFAULT_CACHE_ACCOUNT) ??
  requestPincodeInput(withVerification, true, account, undefined, biometryIfOn())

/** The request for the PIN that is under way, or that has just failed. */
let sharedRequest: Promise<string> | undefined

async function requestPassword(account: string, withVerification: boolean): Promise<string> {
  AppAnalytics.track(AuthenticationEvents.get_pincode_start)
  const pin = await getPincode(withVerification, account)
  AppAnalytics.track(AuthenticationEvents.get_pincode_complete)
  const password = await getPasswordForPin(pin)
  if (isOfLastPin(password)) setCachedPassword(account, password) // another may have been chosen meanwhile
  dispatch(checkKeylessBackup())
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
    await storePasswordHash(_getPasswordHash(password), account)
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
    default: // as a stored state may have it
      throw new Error(`Unsupported Pincode Type ${pincodeType}`)
  }
}

/**
 * Has the user prove that they know the PIN, whatever is cached. Unless told to close it, this leaves the PIN
 * screen open: the caller's next screen closes it.
 */
export async function ensurePincode(closesAfter = false): Promise<boolean> {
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
  try {
    await requestPincodeInput(true, closesAfter, undefined, undefined, biometryIfOn())
    AppAnalytics.track(AuthenticationEvents.get_pincode_complete)
    return true
  } catch (error) {
    if (isPinInputCancelled(error)) {
      Logger.warn(tag, 'PIN entering cancelled')
    } else {
      Logger.error(tag, 'PIN entering error', ensureError(error))
    }
    AppAnalytics.track(AuthenticationEvents.get_pincode_error)
    return false
  }
}
