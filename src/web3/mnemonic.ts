import { ErrorMessages } from 'src/alert/ErrorMessages'
import { AppAnalytics } from 'src/analytics/AppAnalytics'
import { OnboardingEvents } from 'src/analytics/Events'
import { getPassword } from 'src/pincode/authentication'
import { aesDecrypt, aesEncrypt } from 'src/storage/aes'
import { retrieveStoredItem } from 'src/storage/keychain'
import { Logger } from 'src/utils/Logger'

const TAG = 'Backup/utils'

/** The keychain item of the recovery phrase, encrypted under the account's password. */
export const MNEMONIC_STORAGE_KEY = 'mnemonic'

export const encryptMnemonic = (phrase: string, password: string) => aesEncrypt(phrase, password)
export const decryptMnemonic = (encrypted: string, password: string) =>
  aesDecrypt(encrypted, password)

/** Gives null when the phrase can't be had, for whatever reason; never throws. */
export async function getStoredMnemonic(
  account: string | null,
  password?: string | null
): Promise<string | null> {
  try {
    if (!account) {
      throw new Error('Account not yet initialized')
    }
    Logger.debug(TAG, 'Checking keystore for mnemonic')
    const encrypted = await retrieveStoredItem(MNEMONIC_STORAGE_KEY)
    if (!encrypted) {
      throw new Error('No mnemonic found in storage')
    }
    return decryptMnemonic(encrypted, password ?? (await getPassword(account)))
  } catch (error) {
    Logger.error(TAG, 'Failed to retrieve mnemonic', error)
    return null
  }
}

/** The empty text counts as one word. */
export const countMnemonicWords = (phrase: string) => phrase.trim().split(/\s+/).length

/** For every edit of an input, so it leaves the ends and the letter case alone. */
export const formatBackupPhraseOnEdit = (phrase: string) => phrase.replace(/\s+/g, ' ')

/** Whether the length is right; `validateMnemonic` of phraseChecks.ts looks at the words. */
export const isValidBackupPhrase = (phrase: string) =>
  !!phrase && [12, 24].includes(countMnemonicWords(formatBackupPhraseOnEdit(phrase)))

export function onGetMnemonicFail(viewError: (error: ErrorMessages) => void, context?: string) {
  viewError(ErrorMessages.FAILED_FETCH_MNEMONIC)
  AppAnalytics.track(OnboardingEvents.backup_error, {
    error: 'Failed to retrieve Recovery Phrase',
    context,
  })
}
