import type { Task } from 'redux-saga'
import { AppAnalytics } from 'src/analytics/AppAnalytics'
import { OnboardingEvents } from 'src/analytics/Events'
import { holdsTokens } from 'src/tokens/api'
import { ensureError } from 'src/utils/ensureError'
import { Logger } from 'src/utils/Logger'
import { generateKeysFromMnemonic } from 'src/web3/keyDerivation'
import { privateKeyToAddress } from 'src/web3/keys'
import { countMnemonicWords } from 'src/web3/mnemonic'
import { call, cancel, delay, fork, join, race, type SagaGenerator } from 'typed-redux-saga'

const TAG = 'import/saga'

/** ms for finding out which phrase the user meant. */
const MNEMONIC_AUTOCORRECT_TIMEOUT = 5000
/** How many candidates' balances are asked for at a time. */
const MAX_BALANCE_CHECK_TASKS = 5

const loadPhraseChecks = () => import('src/web3/phraseChecks')

/** The phrase that the user meant, as far as that can be found out in time. */
export function* correctPhrase(
  phrase: string,
  useEmptyWallet: boolean
): SagaGenerator<string | undefined> {
  const tag = `${TAG}@importBackupPhraseSaga`
  const { invalidMnemonicWords } = yield* call(loadPhraseChecks)
  AppAnalytics.track(OnboardingEvents.wallet_import_phrase_invalid, {
    wordCount: countMnemonicWords(phrase),
    invalidWordCount: invalidMnemonicWords(phrase).length,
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

/** A candidate whose balance can't be read must not end the search: a failed fork would. */
const isKnownToHoldTokens = (address: string) =>
  holdsTokens(address).catch((error) => {
    Logger.warn(TAG, 'Could not read the balance of a suggestion', error)
    return false
  })

/** Looks for a phrase that is a slip of the pen away and whose wallet holds something. */
function* attemptBackupPhraseCorrection(mnemonic: string) {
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
    const check = yield* fork(isKnownToHoldTokens, privateKeyToAddress(privateKey))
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
