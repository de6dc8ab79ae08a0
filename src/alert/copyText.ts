import { translator } from 'src/i18n/translator'
import { clipboard } from 'src/platform/clipboard'
import { vibrateInformative } from 'src/platform/haptics'
import { ensureError } from 'src/utils/ensureError'
import { Logger } from 'src/utils/Logger'

/** Says `notice` only when it is copied: the clipboard may still hold something else. */
export async function copyText(text: string, notice: string) {
  try {
    await clipboard.write(text)
    Logger.showMessage(notice)
    vibrateInformative()
  } catch (error) {
    // The text may be a secret.
    Logger.warn('alert/copyText', 'Could not copy', Logger.sanitizeError(ensureError(error), text))
    Logger.showMessage(translator.t('somethingWrong'))
  }
}
