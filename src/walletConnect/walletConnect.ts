import { walletConnectEnabledSelector } from 'src/app/selectors'
import { DEEP_LINK_URL_SCHEME, WALLETCONNECT_UNIVERSAL_LINK } from 'src/config'
import { select } from 'typed-redux-saga'

const prefixes = [
  'wc:',
  `${DEEP_LINK_URL_SCHEME}://wallet/wc?uri=`,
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

/** Whether the wallet serves this pairing URI: "wc:", a topic, "@" and the protocol's version. */
export function* isWalletConnectEnabled(uri: string) {
  // Read here: the client's own parser would bring the whole client along.
  const version = /^wc:[^@?]*@(\d+)(\?|$)/.exec(uri)?.[1]
  const { v2 } = yield* select(walletConnectEnabledSelector)
  return version === '2' && v2
}
