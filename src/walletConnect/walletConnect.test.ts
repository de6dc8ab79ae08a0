/*
 * Checks which texts count as pairing links, and which of those the wallet serves, given the
 * protocol version and the switch in the store.
 */
import { runSaga } from 'redux-saga'
import { isWalletConnectDeepLink, isWalletConnectEnabled } from 'src/walletConnect/walletConnect'

const uri = 'wc:7f6e504b@2?relay-protocol=irn&symKey=587d5484'

// The decoded text must start with a known prefix, in the same case. A stray "%" makes
// decodeURIComponent throw, which counts as no.
test.each([
  [uri, true],
  [encodeURIComponent(uri), true],
  [`zentavo://wallet/wc?uri=${encodeURIComponent(uri)}`, true],
  [`http://localhost:8081/wc?uri=${encodeURIComponent(uri)}`, true],
  [uri.toUpperCase(), false],
  [`https://dapp.example/?uri=${uri}`, false],
  ['zentavo://wallet/pay?comment=100%', false],
  [`${uri}%`, false],
])('%s is a pairing link: %s', (link, expected) => {
  expect(isWalletConnectDeepLink(link)).toBe(expected)
})

test.each([
  [uri, true, true],
  [uri, false, false],
  [`http://localhost:8081/wc?uri=${encodeURIComponent(uri)}`, true, true],
  ['wc:8a5e5bdc@1?bridge=https://a.example/@2', true, false],
  ['wc:7f6e504b', true, false],
])('%s with the switch at %s is served: %s', (text, walletConnectV2Enabled, expected) => {
  // The saga does nothing but select, so it ends synchronously and its result can be read at once.
  const getState = () => ({ app: { walletConnectV2Enabled } })
  expect(runSaga({ getState }, isWalletConnectEnabled, text).result()).toBe(expected)
})
