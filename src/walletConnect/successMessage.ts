import { showMessage } from 'src/alert/actions'
import { activeDappSelector } from 'src/dapps/selectors'
import { translator } from 'src/i18n/translator'
import { quoted } from 'src/utils/text'
import { parseUrl } from 'src/utils/webAddress'
import { readableHost } from 'src/walletConnect/sheet/dappOrigin'
import { put, select } from 'typed-redux-saga'

/** Names a dapp by its host: this is the wallet's own message, in which a name could tell of money that came. */
export function* showWalletConnectionSuccessMessage(dappUrl: string) {
  const host = readableHost(parseUrl(dappUrl)?.host)
  if (!host) return
  const key = (yield* select(activeDappSelector)) ? 'inAppConnectionSuccess' : 'connectionSuccess'
  yield* put(showMessage(translator.t(key, { dappName: quoted(host) })))
}
