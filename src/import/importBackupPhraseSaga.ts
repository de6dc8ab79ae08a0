import { phraseLost, setBackupCompleted } from 'src/account/actions'
import { initializeRestoredAccount } from 'src/account/saga'
import { accountToRecoverSelector } from 'src/account/selectors'
import { showError, showToast } from 'src/alert/actions'
import { ErrorMessages } from 'src/alert/ErrorMessages'
import { AppAnalytics } from 'src/analytics/AppAnalytics'
import { AppEvents, OnboardingEvents } from 'src/analytics/Events'
import { refreshAllBalances } from 'src/home/actions'
import { translator } from 'src/i18n/translator'
import {
  type importBackupPhrase,
  importBackupPhraseFailure,
  importBackupPhraseSuccess,
  walletRestored,
} from 'src/import/actions'
import { correctPhrase } from 'src/import/correctPhrase'
import { walletHasBalance } from 'src/import/walletHasBalance'
import { Screens } from 'src/navigator/Screens'
import type { Visit } from 'src/navigator/visits'
import { goToNextOnboardingScreen, onboardingPropsSelector } from 'src/onboarding/steps'
import { getPasswordSaga } from 'src/pincode/authentication'
import { ensureError } from 'src/utils/ensureError'
import { Logger } from 'src/utils/Logger'
import { getKeychainAccounts } from 'src/web3/contracts'
import { getStoredPrivateKey, listStoredAccounts } from 'src/web3/KeychainAccounts'
import { generateKeysFromMnemonic } from 'src/web3/keyDerivation'
import { privateKeyToAddress } from 'src/web3/keys'
import { assignAccountFromPrivateKey } from 'src/web3/saga'
import { findPhrase } from 'src/web3/storedPhrases'
import { call, put, select } from 'typed-redux-saga'

const TAG = 'import/saga'

const loadPhraseChecks = () => import('src/web3/phraseChecks')

export function* importBackupPhraseSaga(
  { payload: { phrase, useEmptyWallet } }: ReturnType<typeof importBackupPhrase>,
  visit: Visit
) {
  const tag = `${TAG}@importBackupPhraseSaga`
  Logger.debug(tag, 'Importing backup phrase')
  try {
    const { spellAsListed, validateMnemonic } = yield* call(loadPhraseChecks)
    const typed = spellAsListed(phrase)
    const isValid = validateMnemonic(typed)
    const mnemonic = isValid ? typed : yield* call(correctPhrase, typed, useEmptyWallet)
    if (!mnemonic) {
      Logger.warn(tag, 'Invalid mnemonic')
      yield* put(yield* call(invalidPhraseError, typed))
      yield* put(importBackupPhraseFailure())
      return
    }

    const { privateKey } = yield* call(generateKeysFromMnemonic, mnemonic)
    const address = privateKeyToAddress(privateKey)
    // A corrected phrase was chosen because its wallet holds something. A wallet that this device has, but
    // whose PIN was forgotten, comes back whatever it holds, and without a connection.
    const accounts = yield* call(getKeychainAccounts)
    const isHere = accounts.getAccounts().includes(address.toLowerCase())
    const isKnown =
      !isValid || isHere || (!useEmptyWallet && (yield* call(walletHasBalance, address)))
    if (!isKnown && !useEmptyWallet) {
      yield* put(importBackupPhraseSuccess())
      const isBalanceUnknown = isKnown === undefined
      if (!isBalanceUnknown) {
        AppAnalytics.track(OnboardingEvents.wallet_import_zero_balance, { account: address })
      }
      const question = { clean: false, showZeroBalanceModal: true, isBalanceUnknown }
      visit.setParams(Screens.ImportWallet, question)
      return
    }

    yield* call(takeIntoUse, privateKey, mnemonic)
    // A slip may make another valid phrase, whose wallet is empty. What was written down opens a different one.
    if (isValid && isKnown) yield* put(setBackupCompleted())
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
    // An earlier version may have overwritten the phrase; the key alone opens the money, too.
    const phrase = yield* call(findPhrase, address, password)
    const privateKey = phrase
      ? (yield* call(generateKeysFromMnemonic, phrase)).privateKey
      : yield* call(readKey, address, password)
    if (!privateKey) {
      throw new Error('The keychain holds no key of this wallet')
    }
    // The backup isn't noted as done: this recovery proves no copy of the phrase outside the device.
    yield* call(takeIntoUse, privateKey, phrase ?? undefined)
    if (!phrase) yield* put(phraseLost())
    AppAnalytics.track(AppEvents.state_store_recovery_success, { account: address })
    yield* call(goOn)
    if (!phrase) {
      const [title, body] = [translator.t('phraseLost.title'), translator.t('phraseLost.body')]
      yield* put(showToast(body, null, null, title))
    }
  } catch (error) {
    yield* call(reportFailure, `${TAG}@importStoredWalletSaga`, error)
  }
}

async function readKey(address: string, password: string) {
  const account = (await listStoredAccounts()).find((stored) => stored.address === address)
  return account && getStoredPrivateKey(account, password)
}

function* takeIntoUse(privateKey: string, phrase?: string) {
  yield* call(assignAccountFromPrivateKey, privateKey, phrase)
  yield* put(walletRestored())
  yield* put(refreshAllBalances())
}

function* goOn() {
  AppAnalytics.track(OnboardingEvents.wallet_import_success)
  yield* call(initializeRestoredAccount)
  // Read only now: the wallet may have brought its verified phone number along.
  goToNextOnboardingScreen({
    firstScreenInCurrentStep: Screens.ImportWallet,
    onboardingProps: yield* select(onboardingPropsSelector),
  })
  yield* put(importBackupPhraseSuccess())
}

function* reportFailure(tag: string, thrown: unknown) {
  const error = Logger.sanitizeError(ensureError(thrown)) // it may quote the key
  Logger.error(tag, 'Error importing backup phrase', error)
  yield* put(showError(ErrorMessages.IMPORT_BACKUP_FAILED))
  yield* put(importBackupPhraseFailure())
  AppAnalytics.track(OnboardingEvents.wallet_import_error, { error: error.message })
}

function* invalidPhraseError(phrase: string) {
  const { invalidMnemonicWords } = yield* call(loadPhraseChecks)
  const invalidWords = invalidMnemonicWords(phrase)
  return invalidWords.length
    ? showError(ErrorMessages.INVALID_WORDS_IN_BACKUP_PHRASE, null, {
        invalidWords: invalidWords.join(', '),
      })
    : showError(ErrorMessages.INVALID_BACKUP_PHRASE)
}
