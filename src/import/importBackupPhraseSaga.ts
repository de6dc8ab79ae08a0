import type { Task } from 'redux-saga'
import { recoveryPhraseInOnboardingCompleted, setBackupCompleted } from 'src/account/actions'
import { initializeAccountSaga } from 'src/account/saga'
import {
  accountToRecoverSelector,
  recoveryPhraseInOnboardingStatusSelector,
} from 'src/account/selectors'
import { RecoveryPhraseInOnboardingStatus } from 'src/account/types'
import { showError } from 'src/alert/actions'
import { ErrorMessages } from 'src/alert/ErrorMessages'
import { AppAnalytics } from 'src/analytics/AppAnalytics'
import { AppEvents, OnboardingEvents } from 'src/analytics/Events'
import { refreshAllBalances } from 'src/home/actions'
import {
  emptyWalletFound,
  type importBackupPhrase,
  importBackupPhraseFailure,
  importBackupPhraseSuccess,
} from 'src/import/actions'
import { Screens } from 'src/navigator/Screens'
import { goToNextOnboardingScreen, onboardingPropsSelector } from 'src/onboarding/steps'
import { getPasswordSaga } from 'src/pincode/authentication'
import { fetchTokenBalancesForAddress } from 'src/tokens/api'
import { ensureError } from 'src/utils/ensureError'
import { Logger } from 'src/utils/Logger'
import { getKeychainAccounts } from 'src/web3/contracts'
import { getStoredPrivateKey, listStoredAccounts } from 'src/web3/KeychainAccounts'
import { generateKeysFromMnemonic, normalizeMnemonic } from 'src/web3/keyDerivation'
import { privateKeyToAddress } from 'src/web3/keys'
import { countMnemonicWords } from 'src/web3/mnemonic'
import { assignAccountFromPrivateKey } from 'src/web3/saga'
import { walletsOpenedBy } from 'src/web3/storedPhrases'
import {
  call,
  cancel,
  delay,
  fork,
  join,
  put,
  race,
  type SagaGenerator,
  select,
} from 'typed-redux-saga'

const TAG = 'import/saga'

/** ms for finding out which phrase the user meant. */
export const MNEMONIC_AUTOCORRECT_TIMEOUT = 5000
/** How many candidates' balances are asked for at a time. */
const MAX_BALANCE_CHECK_TASKS = 5

const NOT_ASSIGNED = 'Failed to assign account from private key'

const loadPhraseChecks = () => import('src/web3/phraseChecks')

export function* importBackupPhraseSaga({
  payload: { phrase, useEmptyWallet },
}: ReturnType<typeof importBackupPhrase>) {
  const tag = `${TAG}@importBackupPhraseSaga`
  Logger.debug(tag, 'Importing backup phrase')
  try {
    const typed = normalizeMnemonic(phrase)
    const { validateMnemonic } = yield* call(loadPhraseChecks)
    const isValid = validateMnemonic(typed)
    const mnemonic = isValid ? typed : yield* call(correctPhrase, typed, useEmptyWallet)
    if (!mnemonic) {
      Logger.warn(tag, 'Invalid mnemonic')
      yield* put(yield* call(invalidPhraseError, typed))
      yield* put(importBackupPhraseFailure())
      return
    }

    const { privateKey } = yield* call(generateKeysFromMnemonic, mnemonic)
    if (!privateKey) {
      throw new Error('Failed to convert mnemonic to hex')
    }
    const address = privateKeyToAddress(privateKey)
    // A corrected phrase was chosen because its wallet holds something. A wallet that this device has, but
    // whose PIN was forgotten, comes back whatever it holds, and without a connection.
    const accounts = yield* call(getKeychainAccounts)
    const isHere = accounts.getAccounts().includes(address.toLowerCase())
    if (isValid && !useEmptyWallet && !isHere) {
      if (!(yield* call(walletHasBalance, address))) {
        AppAnalytics.track(OnboardingEvents.wallet_import_zero_balance, { account: address })
        yield* put(emptyWalletFound())
        return
      }
    }

    yield* call(takeIntoUse, privateKey, mnemonic)
    yield* put(setBackupCompleted())
    yield* call(goOn)
  } catch (error) {
    yield* call(reportFailure, tag, error)
  }
}

/** Brings back a wallet of which only the state was lost. The user has just entered its PIN. */
export function* importStoredWalletSaga() {
  try {
    const address = (yield* select(accountToRecoverSelector)) ?? ''
    const password = yield* call(getPasswordSaga, address)
    const wallets = yield* call(walletsOpenedBy, password)
    const wallet = wallets.find((found) => found.address === address)
    // An earlier version may have overwritten its phrase; the key alone opens the money, too.
    const privateKey = wallet?.privateKey ?? (yield* call(readKey, address, password))
    if (!privateKey) {
      throw new Error('The keychain holds no key of this wallet')
    }
    // It is no sign of a copy of the phrase outside this device.
    yield* call(takeIntoUse, privateKey, wallet?.phrase)
    AppAnalytics.track(AppEvents.state_store_recovery_success, { account: address })
    yield* call(goOn)
  } catch (error) {
    yield* call(reportFailure, `${TAG}@importStoredWalletSaga`, error)
  }
}

async function readKey(address: string, password: string) {
  const account = (await listStoredAccounts()).find((stored) => stored.address === address)
  return account && getStoredPrivateKey(account, password)
}

function* takeIntoUse(privateKey: string, phrase?: string) {
  if (!(yield* call(assignAccountFromPrivateKey, privateKey, phrase))) {
    throw new Error(NOT_ASSIGNED)
  }
  yield* put(refreshAllBalances())
}

function* goOn() {
  const phraseStep = yield* select(recoveryPhraseInOnboardingStatusSelector)
  if (phraseStep === RecoveryPhraseInOnboardingStatus.InProgress) {
    // It was begun for a wallet made by mistake, and the next start would go back to it.
    yield* put(recoveryPhraseInOnboardingCompleted())
  }
  AppAnalytics.track(OnboardingEvents.wallet_import_success)

  yield* call(initializeAccountSaga)
  // Read only now: the wallet may have brought its verified phone number along.
  goToNextOnboardingScreen({
    firstScreenInCurrentStep: Screens.ImportWallet,
    onboardingProps: yield* select(onboardingPropsSelector),
  })
  yield* put(importBackupPhraseSuccess())
}

function* reportFailure(tag: string, thrown: unknown) {
  const cause = ensureError(thrown)
  // Others' errors may quote the key that they speak of.
  const error = cause.message === NOT_ASSIGNED ? cause : Logger.sanitizeError(cause)
  Logger.error(tag, 'Error importing backup phrase', error)
  yield* put(showError(ErrorMessages.IMPORT_BACKUP_FAILED))
  yield* put(importBackupPhraseFailure())
  AppAnalytics.track(OnboardingEvents.wallet_import_error, { error: error.message })
}

function* invalidPhraseError(phrase: string) {
  const { invalidMnemonicWords } = yield* call(loadPhraseChecks)
  const invalidWords = invalidMnemonicWords(phrase)
  return invalidWords?.length
    ? showError(ErrorMessages.INVALID_WORDS_IN_BACKUP_PHRASE, null, {
        invalidWords: invalidWords.join(', '),
      })
    : showError(ErrorMessages.INVALID_BACKUP_PHRASE)
}

/** The phrase that the user meant, as far as that can be found out in time. */
function* correctPhrase(
  phrase: string,
  useEmptyWallet: boolean
): SagaGenerator<string | undefined> {
  const tag = `${TAG}@importBackupPhraseSaga`
  const { invalidMnemonicWords } = yield* call(loadPhraseChecks)
  AppAnalytics.track(OnboardingEvents.wallet_import_phrase_invalid, {
    wordCount: countMnemonicWords(phrase),
    invalidWordCount: invalidMnemonicWords(phrase)?.length,
  })
  // Only a balance tells the right correction from the others.
  if (useEmptyWallet) return undefined
  try {
    const { corrected, timedOut } = yield* race({
      corrected: call(attemptBackupPhraseCorrection, phrase),
      timedOut: delay(MNEMONIC_AUTOCORRECT_TIMEOUT),
    })
    if (corrected) {
      Logger.info(tag, 'Using suggested mnemonic autocorrection')
      return corrected
    }
    Logger.info(tag, `Backup phrase autocorrection ${timedOut ? 'timed out' : 'failed'}`)
    AppAnalytics.track(OnboardingEvents.wallet_import_phrase_correction_failed, {
      timeout: !!timedOut,
    })
  } catch (thrown) {
    const error = ensureError(thrown)
    Logger.error(tag, 'Encountered an error trying to correct a phrase', error)
    AppAnalytics.track(OnboardingEvents.wallet_import_phrase_correction_failed, {
      timeout: false,
      error: error.message,
    })
  }
  return undefined
}

/** Looks for a phrase that is a slip of the pen away and whose wallet holds something. */
export function* attemptBackupPhraseCorrection(mnemonic: string) {
  const tag = `${TAG}@attemptBackupPhraseCorrection`
  const { suggestMnemonicCorrections } = yield* call(loadPhraseChecks)
  let attempts = 0
  let candidates: { attemptNumber: number; suggestion: string; check: Task<boolean> }[] = []

  function* waitForOneCheck() {
    yield* race(candidates.map(({ check }) => join(check)))
  }

  /** The best of the candidates that have turned out to hold something; forgets those that don't. */
  function* findWinner() {
    const winner = candidates.find(({ check }) => !check.isRunning() && check.result())
    candidates = candidates.filter(({ check }) => check.isRunning())
    if (winner) {
      const { attemptNumber } = winner
      Logger.info(tag, `Found correction phrase with balance in attempt ${attemptNumber}`)
      AppAnalytics.track(OnboardingEvents.wallet_import_phrase_correction_success, {
        attemptNumber,
      })
      yield* cancel(candidates.map(({ check }) => check))
    }
    return winner?.suggestion
  }

  for (const suggestion of suggestMnemonicCorrections(mnemonic)) {
    const attemptNumber = ++attempts
    AppAnalytics.track(OnboardingEvents.wallet_import_phrase_correction_attempt)
    Logger.info(tag, `Checking account balance on suggestion #${attemptNumber}`)
    const { privateKey } = yield* call(generateKeysFromMnemonic, suggestion)
    if (!privateKey) {
      Logger.error(tag, 'Failed to convert mnemonic to hex')
      continue
    }
    const check = yield* fork(walletHasBalance, privateKeyToAddress(privateKey))
    candidates.push({ attemptNumber, suggestion, check: check as Task<boolean> })
    if (candidates.length >= MAX_BALANCE_CHECK_TASKS) {
      yield* call(waitForOneCheck)
    }
    const found = yield* call(findWinner)
    if (found) return found
  }
  while (candidates.length > 0) {
    yield* call(waitForOneCheck)
    const found = yield* call(findWinner)
    if (found) return found
  }
  return undefined
}

/** Whether the address holds anything on any network. Fails when one of them doesn't answer. */
export function* walletHasBalance(address: string) {
  Logger.debug(`${TAG}@walletHasBalance`, 'Checking account balance')
  const balances = yield* call(fetchTokenBalancesForAddress, address)
  return balances.some(({ balance }) => balance !== '0')
}
