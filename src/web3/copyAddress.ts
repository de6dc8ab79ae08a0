import { translator } from 'src/i18n/translator'
import { clipboard } from 'src/platform/clipboard'
import { vibrateInformative } from 'src/platform/haptics'
import { Logger } from 'src/utils/Logger'

/** Says "copied" only when it is: the clipboard may still hold someone else's address. */
export async function copyAddress(address: string) {
  try {
    await clipboard.write(address)
    Logger.showMessage(translator.t('addressCopied'))
    vibrateInformative()
  } catch (error) {
    Logger.warn('web3/copyAddress', 'Could not copy the address', error)
    Logger.showMessage(translator.t('somethingWrong'))
  }
}
