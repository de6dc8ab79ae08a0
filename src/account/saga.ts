import {
  accountRegistered,
  clearStoredAccount,
  initializeAccount,
  initializeAccountSuccess,
  recoveryPhraseInOnboardingCompleted,
  saveSignedMessage,
  signedMessageMissing,
} from 'src/account/actions'
import type { RegistrationProperties } from 'src/account/api'
import {
  choseToRestoreAccountSelector,
  isRegisteredSelector,
  recoveryPhraseInOnboardingStatusSelector,
} from 'src/account/selectors'
import { RecoveryPhraseInOnboardingStatus } from 'src/account/types'
import { showError } from 'src/alert/actions'
import { ErrorMessages } from 'src/alert/ErrorMessages'
import { AppAnalytics } from 'src/analytics/AppAnalytics'
import { OnboardingEvents } from 'src/analytics/Events'
import { phoneNumberVerificationCompleted } from 'src/app/actions'
import { restartApp } from 'src/app/restartApp'
import { inviterAddressSelector } from 'src/app/selectors'
import { FETCH_TIMEOUT_DURATION, FIREBASE_ENABLED } from 'src/config'
import { refreshAllBalances } from 'src/home/actions'
import { currentLanguageSelector } from 'src/i18n/selectors'
// biome-ignore lint/style/noRestrictedImports: the onboarding's end leads home from wherever its last step is
import { navigate, navigateClearingStack, navigateHome } from 'src/navigator/NavigationService'
import { Screens } from 'src/navigator/Screens'
import { onVisit, type Visit } from 'src/navigator/visits'
import { userLocationDataSelector } from 'src/networkInfo/selectors'
import { updateStatsigAndNavigate as updateStatsigAndNavigateAction } from 'src/onboarding/actions'
import { appInfo } from 'src/platform/appInfo'
import { patchUpdateStatsigUser } from 'src/statsig'
import { removeEarlierStates } from 'src/store/stateFile'
import { ensureError } from 'src/utils/ensureError'
import { Logger } from 'src/utils/Logger'
import { safely } from 'src/utils/safely'
import { withTimeout } from 'src/utils/waiting'
import { getOrCreateAccount, getWalletAddress, unlockAccount } from 'src/web3/saga'
import { removeWallet } from 'src/web3/secretChanges'
import { walletAddressSelector } from 'src/web3/selectors'
import { generateSignedMessage, retrieveSignedMessage } from 'src/web3/signedMessage'
import { UnlockResult } from 'src/web3/types'
import { call, put, retry, select, spawn, take, takeLeading } from 'typed-redux-saga'

const TAG = 'account/saga'

/** ms that a service gets to forget a removed wallet. */
const SIGN_OUT_TIME_LIMIT = 8000

/** ms */
const SIGNING_RETRY_INTERVAL = 1000

const loadApi = () => import('src/account/api')

/** Readies the wallet behind the onboarding's screens: its key, its proof for the app's API, its balances. */
export function* initializeAccountSaga() {
  const tag = `${TAG}@initializeAccountSaga`
  try {
    Logger.debug(tag, 'Creating account')
    AppAnalytics.track(OnboardingEvents.initialize_account_start)
    const address = yield* call(getOrCreateAccount)
    yield* call(unlockAccount, address)
    // Without the signed message there is a wallet all the same, and it can be signed later.
    yield* call(safely(generateSignedMessage))
    yield* put(refreshAllBalances())
    if (yield* select(choseToRestoreAccountSelector)) {
      yield* call(handlePreviouslyVerifiedPhoneNumber)
    }
    Logger.debug(tag, 'Account creation success')
    yield* put(initializeAccountSuccess())
    AppAnalytics.track(OnboardingEvents.initialize_account_complete, {
      inviterAddress: yield* select(inviterAddressSelector),
    })
  } catch (thrown) {
    const error = ensureError(thrown)
    Logger.error(TAG, 'Failed to initialize account', error)
    AppAnalytics.track(OnboardingEvents.initialize_account_error, { error: error.message })
    navigateClearingStack(Screens.AccounSetupFailureScreen)
  }
}

/** The same for a wallet that was restored, perhaps over one made by mistake. */
export function* initializeRestoredAccount() {
  const phraseStep = yield* select(recoveryPhraseInOnboardingStatusSelector)
  if (phraseStep === RecoveryPhraseInOnboardingStatus.InProgress) {
    // This step was begun for the mistaken wallet, and the next start would go back to it.
    yield* put(recoveryPhraseInOnboardingCompleted())
  }
  yield* call(initializeAccountSaga)
}

/** Takes over the phone number that was verified for this wallet on another device. */
export function* handlePreviouslyVerifiedPhoneNumber() {
  try {
    const address = yield* call(getWalletAddress)
    const signedMessage = yield* call(retrieveSignedMessage)
    const { lookupPhoneNumbers } = yield* call(loadApi)
    const phoneNumbers = yield* call(lookupPhoneNumbers, address, signedMessage)
    const latest = phoneNumbers.at(-1)
    if (latest === undefined) return
    const { parsePhoneNumber } = yield* call(() => import('src/utils/phoneNumbers'))
    const phoneNumber = parsePhoneNumber(latest)
    if (!phoneNumber) {
      throw new Error('Could not parse verified phone number')
    }
    const { e164Number, countryCode } = phoneNumber
    yield* put(phoneNumberVerificationCompleted(e164Number, countryCode ? `+${countryCode}` : null))
  } catch (error) {
    Logger.warn(
      `${TAG}@handlePreviouslyVerifiedPhoneNumber`,
      'Failed to lookup and store verified phone numbers for this wallet address',
      ensureError(error)
    )
  }
}

/** Signs the proof that an earlier run, or a full keychain, has left out. */
function* signAgain(_: unknown, visit: Visit) {
  const address = yield* call(getWalletAddress)
  const result = yield* call(unlockAccount, address)
  if (result === UnlockResult.CANCELED) return visit.close()
  try {
    yield* retry(3, SIGNING_RETRY_INTERVAL, generateSignedMessage)
  } catch {
    yield* put(showError(ErrorMessages.PHONE_NUMBER_VERIFICATION_FAILURE))
    visit.close()
  }
}

/** Tells the app's API what it needs to write to this user in their language. */
export function* handleUpdateAccountRegistration() {
  const tag = `${TAG}@handleUpdateAccountRegistration`
  const signedMessage = yield* call(retrieveSignedMessage)
  if (!signedMessage) {
    Logger.warn(tag, 'Tried to update account registration without signed message')
    return
  }
  const address = yield* call(getWalletAddress)
  const { countryCodeAlpha2 } = yield* select(userLocationDataSelector)
  const properties: RegistrationProperties = {
    appVersion: appInfo.version,
    language: (yield* select(currentLanguageSelector)) ?? undefined,
    country: countryCodeAlpha2 ?? undefined,
    fcmToken: yield* call(getPushToken),
  }
  try {
    const { updateAccountRegistration } = yield* call(loadApi)
    yield* call(updateAccountRegistration, address, signedMessage, properties)
    yield* put(accountRegistered())
  } catch (error) {
    Logger.error(tag, 'Unable to update account registration', ensureError(error))
  }
}

/** The phone's push token, or nothing: not every phone can have one. One that comes later is told by itself. */
export async function getPushToken(): Promise<string | undefined> {
  if (!FIREBASE_ENABLED) return undefined
  try {
    const { readPushToken } = await import('src/platform/pushToken')
    return (await readPushToken()) ?? undefined
  } catch (error) {
    Logger.info(TAG, 'The phone gives no push token', ensureError(error).message)
    return undefined
  }
}

/**
 * Removes the wallet from the device. Its keychain items go together or not at all, so a removal that fails
 * can be tried again; the keychain's other wallets stay, and the next start offers them. After the items nothing
 * of this wallet is left to protect, and no failure or silence keeps the rest from going too.
 */
export function* clearStoredAccountSaga({
  payload: { account },
}: ReturnType<typeof clearStoredAccount>) {
  const tag = `${TAG}@clearStoredAccount`
  try {
    yield* call(removeWallet, account)
  } catch (error) {
    Logger.error(tag, 'Error while removing account', ensureError(error))
    yield* put(showError(ErrorMessages.ACCOUNT_CLEAR_FAILED))
    return
  }
  const steps = [
    removeEarlierStates,
    () => AppAnalytics.reset(),
    firebaseSignOut,
    restartApp, // writes the state first
  ]
  for (const step of steps) {
    try {
      yield* call(withTimeout(SIGN_OUT_TIME_LIMIT, step))
    } catch (error) {
      Logger.error(tag, 'Error while removing account', ensureError(error))
    }
  }
}

async function firebaseSignOut() {
  if (!FIREBASE_ENABLED) return
  try {
    const { firebaseAuth } = await import('src/platform/firebaseAuth')
    await firebaseAuth.signOut()
  } catch (error) {
    Logger.error(
      `${TAG}@clearStoredAccount`,
      'Failed to sign out from Firebase',
      ensureError(error)
    )
  }
}

/** Ends onboarding: opens the app for the wallet that onboarding has made. */
export function* updateStatsigAndNavigate({
  payload: { screen },
}: ReturnType<typeof updateStatsigAndNavigateAction>) {
  yield* call(getWalletAddress)
  yield* call(withTimeout(FETCH_TIMEOUT_DURATION, patchUpdateStatsigUser))
  if (screen === Screens.TabHome) {
    navigateHome()
  } else {
    navigate(screen)
  }
}

export function* watchClearStoredAccount() {
  let account = ''
  while (true) {
    const { payload } = yield* take(clearStoredAccount)
    // The first try has emptied the state, so a second one no longer knows the address.
    account = payload.account || account
    yield* call(safely(clearStoredAccountSaga), clearStoredAccount(account))
  }
}

export function* watchInitializeAccount() {
  yield* takeLeading(initializeAccount, safely(initializeAccountSaga))
}

export function* watchUpdateStatsigAndNavigate() {
  yield* takeLeading(updateStatsigAndNavigateAction, safely(updateStatsigAndNavigate))
}

function* watchSignedMessageMissing() {
  yield* takeLeading(signedMessageMissing, onVisit(safely(signAgain)))
}

/** For a wallet whose registration failed, or whose run ended before it. */
function* registerAtStart() {
  const isRegistered = yield* select(isRegisteredSelector)
  if (!isRegistered && (yield* select(walletAddressSelector))) {
    yield* call(handleUpdateAccountRegistration)
  }
}

/** Registers the wallet once it can prove itself. Later changes are sent where they happen. */
export function* watchSignedMessage() {
  yield* take(saveSignedMessage)
  yield* call(handleUpdateAccountRegistration)
}

export function* accountSaga() {
  yield* spawn(watchUpdateStatsigAndNavigate)
  yield* spawn(watchClearStoredAccount)
  yield* spawn(watchInitializeAccount)
  yield* spawn(watchSignedMessageMissing)
  yield* spawn(watchSignedMessage)
  yield* spawn(safely(registerAtStart))
}
