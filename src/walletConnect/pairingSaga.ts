/*
 * Turns a WalletConnect link into a pairing, and shows the user a spinner meanwhile. The link's
 * handler forks the spinner, sees to it that there is a client, and puts `initialisePairing`;
 * `handleInitialisePairing` takes that action's payload and calls the client. The pairing and the
 * spinner meet only through actions: a proposal, a request or `pairingFailed` ends the wait, or
 * else the time limit does.
 */
import { showError } from 'src/alert/actions'
import { ErrorMessages } from 'src/alert/ErrorMessages'
import { AppAnalytics } from 'src/analytics/AppAnalytics'
import { WalletConnectEvents } from 'src/analytics/Events'
import { WalletConnectPairingOrigin } from 'src/analytics/types'
import { closeScreen, isBottomSheetVisible, navigate } from 'src/navigator/NavigationService'
import { Screens } from 'src/navigator/Screens'
import { isAppConnected } from 'src/networkInfo/selectors'
import { isPinScreenOpen } from 'src/pincode/untilPinIsTyped'
import { ensureError } from 'src/utils/ensureError'
import { Logger } from 'src/utils/Logger'
import {
  clientInitialised,
  initialiseClient,
  initialisePairing,
  pairingFailed,
  sessionPayload,
  sessionProposal,
} from 'src/walletConnect/actions'
import { originProperties } from 'src/walletConnect/analytics'
import { clientRef, getClient } from 'src/walletConnect/client'
import { selectHasPendingState } from 'src/walletConnect/selectors'
import { WalletConnectRequestType } from 'src/walletConnect/types'
import { isWalletConnectEnabled, pairingUriOf } from 'src/walletConnect/walletConnect'
import { call, delay, fork, put, race, select, take } from 'typed-redux-saga'

/** In ms. */
const LOADING_TIMEOUT = 45_000

export function* handleWalletConnectDeepLink(link: string) {
  const uri = pairingUriOf(link)
  if (!(yield* select(selectHasPendingState)) && !isPinScreenOpen()) {
    // Forked, because the spinner may wait for 45 seconds while the pairing has to go on beside
    // it.
    yield* fork(handleLoadingWithTimeout, WalletConnectPairingOrigin.Deeplink)
  }
  // With a link without a key a connected dapp only calls the user over to its request.
  if (/[?&]symKey=[^&]/.test(uri)) {
    // An empty key counts as none: the pattern wants at least one character other than `&` after
    // `symKey=`.
    yield* call(initialiseWalletConnect, uri, WalletConnectPairingOrigin.Deeplink)
  }
}

/**
 * Shared by all runs of the saga below. A run whose own number is no longer the latest must leave
 * the sheet alone, as it now belongs to a newer spinner.
 */
let latestSpinner = 0

/** Shows a spinner until any dapp asks for something, or none can. */
export function* handleLoadingWithTimeout(origin: WalletConnectPairingOrigin) {
  const spinner = ++latestSpinner
  navigate(Screens.WalletConnectRequest, { type: WalletConnectRequestType.Loading, origin })
  // The first to happen wins and the others are cancelled, so exactly one of the three is set.
  const { asked, timedOut } = yield* race({
    timedOut: delay(LOADING_TIMEOUT),
    failed: take(pairingFailed),
    asked: take([sessionProposal, sessionPayload]),
  })
  if (asked) return
  if (timedOut) {
    // Tracked before the check of the sheet, so a timeout counts even if the user has closed the
    // spinner. A failure isn't tracked here, because `handleInitialisePairing` does that before it
    // puts `pairingFailed`.
    AppAnalytics.track(WalletConnectEvents.wc_pairing_error, {
      ...(yield* select(originProperties)),
      error: 'timed out while waiting for a session',
    })
  }
  // The user may have closed the spinner, or followed another link since.
  if (
    spinner !== latestSpinner ||
    !(yield* call(isBottomSheetVisible, Screens.WalletConnectRequest))
  ) {
    return
  }
  // A pairing that fails while offline ends on the same sheet as a timeout. With a connection, the
  // sheet closes and an error message takes its place.
  if (timedOut || !(yield* select(isAppConnected))) {
    navigate(Screens.WalletConnectRequest, { type: WalletConnectRequestType.TimeOut })
  } else {
    closeScreen(Screens.WalletConnectRequest)
    yield* put(showError(ErrorMessages.DAPP_REQUEST_EXPIRED))
  }
}

export function* initialiseWalletConnect(uri: string, origin: WalletConnectPairingOrigin) {
  if (yield* call(isWalletConnectEnabled, uri)) {
    yield* call(initialiseWalletConnectV2, uri, origin)
  } else {
    // Puts no `pairingFailed`, so a spinner that is already shown stays until a dapp asks or its
    // time is up.
    Logger.debug('initialiseWalletConnect', 'This version is disabled, ignoring')
  }
}

function* initialiseWalletConnectV2(uri: string, origin: WalletConnectPairingOrigin) {
  // Pairing needs the client, so without one it is asked for and awaited first. An existing client
  // is used at once.
  if (!clientRef.current) {
    yield* put(initialiseClient())
    yield* take(clientInitialised)
  }
  yield* put(initialisePairing(uri, origin))
}

export function* handleInitialisePairing({
  payload: { uri, origin },
}: ReturnType<typeof initialisePairing>) {
  const tag = 'WalletConnect/saga@handleInitialisePairing'
  // Read once, so that the start and a later error are tracked with the same properties.
  const properties = yield* select(originProperties)
  AppAnalytics.track(WalletConnectEvents.wc_pairing_start, { ...properties, origin })
  try {
    const client = getClient()
    Logger.debug(tag, 'pair start')
    // Success puts no action: the spinner goes on until the dapp's proposal or request arrives.
    yield* call(client.pair, uri)
    Logger.debug(tag, 'pair end')
  } catch (thrown) {
    // The SDK quotes a URI that it can't use, key and all.
    const error = ensureError(thrown).message.replace(/symKey=\w*/g, 'symKey=')
    // From here on use `error`, not `thrown`: in it `symKey=ab` has become `symKey=`, and it goes
    // to both the log and the analytics.
    Logger.debug(tag, error)
    AppAnalytics.track(WalletConnectEvents.wc_pairing_error, { ...properties, error })
    // Ends the spinner now, where it would otherwise wait out its time.
    yield* put(pairingFailed())
  }
}
