import { walletConnectEnabledSelector } from 'src/app/selectors'
import { DEEP_LINK_URL_SCHEME, WALLETCONNECT_UNIVERSAL_LINK } from 'src/config'
import { select } from 'typed-redux-saga'

const APP_LINK = `${DEEP_LINK_URL_SCHEME}://wallet/wc?uri=`
const prefixes = [
  'wc:',
  APP_LINK,
  ...(WALLETCONNECT_UNIVERSAL_LINK ? [WALLETCONNECT_UNIVERSAL_LINK] : []),
]

/** A pairing URI, bare or wrapped in a link of the app. A text with a stray "%" is none. */
export function isWalletConnectDeepLink(link: string): boolean {
  try {
    const decoded = decodeURIComponent(link)
    return prefixes.some((prefix) => decoded.startsWith(prefix))
  } catch {
    return false
  }
}

/** The pairing URI that a link is or holds. Throws on a stray "%". */
export function pairingUriOf(link: string): string {
  const decoded = decodeURIComponent(link)
  const wrapper = [APP_LINK, `${WALLETCONNECT_UNIVERSAL_LINK}?uri=`].find((start) =>
    decoded.startsWith(start)
  )
  return decoded.slice(wrapper?.length)
}

/** Whether the wallet serves this pairing URI or link: "wc:", a topic, "@" and the protocol's version. */
export function* isWalletConnectEnabled(link: string) {
  const uri = isWalletConnectDeepLink(link) ? pairingUriOf(link) : link
  // Read here: the client's own parser would bring the whole client along.
  const version = /^wc:[^@?]*@(\d+)(\?|$)/.exec(uri)?.[1]
  const { v2 } = yield* select(walletConnectEnabledSelector)
  return version === '2' && v2
}
