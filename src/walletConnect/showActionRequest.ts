import { AppAnalytics } from 'src/analytics/AppAnalytics'
import { WalletConnectEvents } from 'src/analytics/Events'
import { WalletConnectPairingOrigin } from 'src/analytics/types'
import { isBottomSheetVisible, navigate } from 'src/navigator/NavigationService'
import { Screens } from 'src/navigator/Screens'
import { untilPinIsTyped } from 'src/pincode/untilPinIsTyped'
import type { WalletConnectSessionRequest } from 'src/platform/walletConnect'
import { feeCurrenciesSelector, tokensListSelector } from 'src/tokens/selectors'
import { acceptRequest, denyRequest } from 'src/walletConnect/actions'
import { getDefaultRequestTrackedProperties, sessionProperties } from 'src/walletConnect/analytics'
import { getClient } from 'src/walletConnect/client'
import { RequestErrors } from 'src/walletConnect/consts'
import { findEarlierPayment } from 'src/walletConnect/deliver'
import { getSupportedChains } from 'src/walletConnect/getSupportedChains'
import { isInsistent, noteAsked } from 'src/walletConnect/insistence'
import { prepareRequest } from 'src/walletConnect/prepareRequest'
import { namesOtherSigner } from 'src/walletConnect/requestParams'
import { sessionSelector } from 'src/walletConnect/selectors'
import { WalletConnectRequestType } from 'src/walletConnect/types'
import { walletConnectChainIdToNetworkId } from 'src/web3/networkConfig'
import { walletAddressSelector } from 'src/web3/selectors'
import { all, call, delay, put, select } from 'typed-redux-saga'

/** In ms. The second half of a double tap must not allow the request that comes next. */
const SHORTEST_LOADING = 300

export function* showActionRequest(request: WalletConnectSessionRequest) {
  const client = getClient()
  const { chainId, request: rpc } = request.params
  const session = yield* select(sessionSelector, request.topic)
  const address = yield* select(walletAddressSelector)
  if (!session || !client.activeSessions()[request.topic]) {
    return yield* put(denyRequest(request, RequestErrors.UNAUTHORIZED_EVENT))
  }
  if (namesOtherSigner(rpc, address)) {
    return yield* put(denyRequest(request, RequestErrors.UNSUPPORTED_ACCOUNTS))
  }
  if (yield* call(findEarlierPayment, request)) {
    return yield* put(acceptRequest(request)) // it is paid, and the dapp gets its hash
  }
  if (isInsistent(request.topic)) {
    return yield* put(denyRequest(request, RequestErrors.LIMIT_EXCEEDED))
  }
  noteAsked(request.topic)

  AppAnalytics.track(WalletConnectEvents.wc_request_propose, {
    ...(yield* select(sessionProperties, session)),
    ...getDefaultRequestTrackedProperties(request),
  })
  yield* call(untilPinIsTyped)
  navigate(Screens.WalletConnectRequest, {
    type: WalletConnectRequestType.Loading,
    origin: WalletConnectPairingOrigin.Deeplink,
  })

  const networkId = walletConnectChainIdToNetworkId[chainId]
  const feeCurrencies = networkId ? yield* select(feeCurrenciesSelector, networkId) : []
  const tokens = yield* select((state) => tokensListSelector(state, networkId ? [networkId] : []))
  const { preparation } = yield* all({
    preparation: call(prepareRequest, request, address, tokens, feeCurrencies),
    pause: delay(SHORTEST_LOADING),
  })
  // The user has closed it meanwhile, or types the PIN for something else.
  if (!(yield* call(isBottomSheetVisible, Screens.WalletConnectRequest))) return
  navigate(Screens.WalletConnectRequest, {
    type: WalletConnectRequestType.Action,
    pendingAction: request,
    supportedChains: getSupportedChains(),
    version: 2,
    hasInsufficientGasFunds: false,
    feeCurrenciesSymbols: feeCurrencies.map(({ symbol }) => symbol),
    ...preparation,
  })
}
