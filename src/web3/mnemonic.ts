import { ErrorMessages } from 'src/alert/ErrorMessages'
import { AppAnalytics } from 'src/analytics/AppAnalytics'
import { OnboardingEvents } from 'src/analytics/Events'
import { aesDecrypt, aesEncrypt } from 'src/storage/aes'
import { normalizeMnemonic } from 'src/web3/keyDerivation'

/** The keychain item of the recovery phrase of the wallet in use, encrypted under its password. */
export const MNEMONIC_STORAGE_KEY = 'mnemonic'

export const encryptMnemonic = (phrase: string, password: string) => aesEncrypt(phrase, password)
export const decryptMnemonic = (encrypted: string, password: string) =>
  aesDecrypt(encrypted, password)

/** The empty text counts as one word. */
export const countMnemonicWords = (phrase: string) => normalizeMnemonic(phrase).split(' ').length

/** For every edit of an input, so it leaves the ends and the letter case alone. */
export const formatBackupPhraseOnEdit = (phrase: string) => phrase.replace(/\s+/g, ' ')

/** Whether the length is right; `validateMnemonic` of phraseChecks.ts looks at the words. */
export const isValidBackupPhrase = (phrase: string) => [12, 24].includes(countMnemonicWords(phrase))

export function onGetMnemonicFail(viewError: (error: ErrorMessages) => void, context?: string) {
  viewError(ErrorMessages.FAILED_FETCH_MNEMONIC)
  AppAnalytics.track(OnboardingEvents.backup_error, {
    error: 'Failed to retrieve Recovery Phrase',
    context,
  })
}
