import { showError } from 'src/alert/actions'
import { ErrorMessages } from 'src/alert/ErrorMessages'
import { fiatConnectProvidersSelector } from 'src/fiatconnect/selectors'
import {
  fetchFiatConnectProviders,
  fetchFiatConnectProvidersCompleted,
  fetchFiatConnectProvidersFailed,
} from 'src/fiatconnect/slice'
import type { WalletConnectSessionRequest } from 'src/platform/walletConnect'
import { parseUrl } from 'src/utils/webAddress'
import { isTransactionAction, isTypedDataAction } from 'src/walletConnect/consts'
import { messageBytes, signedParam } from 'src/walletConnect/requestParams'
import { networkConfig } from 'src/web3/networkConfig'
import { put, type SagaGenerator, select, take } from 'typed-redux-saga'

/**
 * Whether this is a sign-in at a service where the wallet has sessions. Whoever has it signed acts there as the user,
 * and could link an account of their own for the next withdrawal. Fails while the wallet can't tell.
 */
export function* isOwnSignIn(
  rpc: WalletConnectSessionRequest['params']['request']
): SagaGenerator<boolean> {
  if (isTransactionAction(rpc.method) || isTypedDataAction(rpc.method)) return false
  const text = new TextDecoder().decode(messageBytes(`${signedParam(rpc)}`)).toLowerCase()
  if (!text.includes('sign in with your ethereum account')) return false

  // The list is stored, so only a new wallet waits for it.
  if (!(yield* select(fiatConnectProvidersSelector))) {
    yield* put(fetchFiatConnectProviders())
    yield* take([fetchFiatConnectProvidersCompleted, fetchFiatConnectProvidersFailed])
  }
  const providers = yield* select(fiatConnectProvidersSelector)
  if (!providers) {
    yield* put(showError(ErrorMessages.FETCH_FAILED))
    throw new Error('It may be a sign-in at a fiat provider: their list is unknown')
  }
  return [
    networkConfig.cabLoginUrl,
    networkConfig.inHouseLiquidityURL,
    ...providers.map(({ baseUrl }) => baseUrl),
  ].some((url) => {
    const host = parseUrl(url)?.host
    return !!host && text.includes(host)
  })
}
