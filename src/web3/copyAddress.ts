/*
 * Copies an address unchanged, with a confirmation text translated at each call.
 */
import { copyText } from 'src/alert/copyText'
import { translator } from 'src/i18n/translator'

export const copyAddress = (address: string) => copyText(address, translator.t('addressCopied'))
