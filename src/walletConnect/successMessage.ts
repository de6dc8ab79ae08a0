/*
 * Shows a message that names the connected dapp, with one wording while the store has an active
 * dapp and another otherwise.
 */
import { showMessage } from 'src/alert/actions'
import { activeDappSelector } from 'src/dapps/selectors'
import { translator } from 'src/i18n/translator'
import { put, select } from 'typed-redux-saga'

export function* showWalletConnectionSuccessMessage(dappName: string) {
  const key = (yield* select(activeDappSelector)) ? 'inAppConnectionSuccess' : 'connectionSuccess'
  yield* put(showMessage(translator.t(key, { dappName })))
}
