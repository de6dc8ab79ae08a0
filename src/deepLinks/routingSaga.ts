import { AppAnalytics } from 'src/analytics/AppAnalytics'
import { AppEvents, InviteEvents } from 'src/analytics/Events'
import { HooksEnablePreviewOrigin } from 'src/analytics/types'
import { inviteLinkConsumed, type openDeepLink } from 'src/app/actions'
import {
  convertQueryToScreenParams,
  isClaimLink,
  type Link,
  needsSecureOrigin,
  parseLink,
} from 'src/deepLinks/parse'
import { claimLinkKept, keepClaimLink } from 'src/deepLinks/waitingClaims'
import { FiatExchangeFlow } from 'src/fiatExchanges/types'
import { jumpstartClaimFailed } from 'src/jumpstart/slice'
// biome-ignore lint/style/noRestrictedImports: a link leads where it says
import { navigate, navigateHome, whenNavigatorIsReady } from 'src/navigator/NavigationService'
import { Screens } from 'src/navigator/Screens'
import { userInSanctionedCountrySelector } from 'src/networkInfo/selectors'
import { handleEnableHooksPreviewDeepLink } from 'src/positions/preview/previewSaga'
import { allowHooksPreviewSelector } from 'src/positions/selectors'
import { handlePaymentDeeplink } from 'src/send/paymentData'
import { Logger } from 'src/utils/Logger'
import { redactUrl } from 'src/utils/redactUrl'
import { handleWalletConnectDeepLink } from 'src/walletConnect/pairingSaga'
import { isWalletConnectDeepLink } from 'src/walletConnect/walletConnect'
import { walletAddressSelector } from 'src/web3/selectors'
import { call, put, select } from 'typed-redux-saga'

const TAG = 'app/saga'

/** Where links lead. The first line that matches is followed. */
const paths: [matches: (link: Link) => boolean, follow: (link: Link) => unknown][] = [
  [({ pathname }) => pathname.startsWith('/pay'), ({ url }) => handlePaymentDeeplink(url)],
  [
    ({ pathname, query }) => pathname === '/cashIn' && query === null,
    () => navigate(Screens.FiatExchangeCurrencyBottomSheet, { flow: FiatExchangeFlow.CashIn }),
  ],
  [({ pathname }) => pathname === '/bidali', () => navigate(Screens.BidaliScreen)],
  [
    ({ pathname }) => pathname.startsWith('/cash-in-success'),
    ({ pieces }) => navigate(Screens.CashInSuccess, { provider: pieces[1] }),
  ],
  [({ pathname }) => pathname.startsWith('/cash-in-failure'), () => navigateHome()],
  [(link) => needsSecureOrigin(link) && link.isSecureOrigin && !!link.query, openScreen],
  [({ pieces }) => pieces.length === 2 && pieces[0] === 'share', noteInviter],
  [(link) => link.pieces.length === 3 && isClaimLink(link), queueClaim],
  [
    ({ pathname }) => pathname === '/hooks/enablePreview' && allowHooksPreviewSelector(),
    ({ url }) => handleEnableHooksPreviewDeepLink(url, HooksEnablePreviewOrigin.Deeplink),
  ],
]

/** Of other links analytics get the first piece alone: the rest may be a key. */
const recordedInFull = [
  'pay',
  'cashIn',
  'bidali',
  'cash-in-success',
  'cash-in-failure',
  'openScreen',
  'share',
  'hooks',
]

export function* handleDeepLink({ payload }: ReturnType<typeof openDeepLink>) {
  const { deepLink, isSecureOrigin } = payload
  Logger.debug(TAG, 'Handling deep link', redactUrl(deepLink))
  if (!(yield* select(walletAddressSelector))) {
    return Logger.error(TAG, 'No wallet address found in store. This should never happen.')
  }
  if (yield* select(userInSanctionedCountrySelector)) {
    return Logger.warn(TAG, 'No link leads past the notice for a sanctioned country')
  }
  if (isWalletConnectDeepLink(deepLink)) {
    yield* call(whenNavigatorIsReady)
    return yield* call(handleWalletConnectDeepLink, deepLink)
  }

  const link = parseLink(deepLink, isSecureOrigin)
  const [pathStartsWith] = link.pieces
  if (pathStartsWith === undefined) return
  const isKnown = recordedInFull.includes(pathStartsWith)
  AppAnalytics.track(AppEvents.handle_deeplink, {
    pathStartsWith,
    fullPath: isKnown ? redactUrl(link.pathname) : null,
    query: isKnown ? link.query && redactUrl(link.query) : null,
  })

  const [, follow] = paths.find(([matches]) => matches(link)) ?? []
  if (!follow) return
  yield* call(whenNavigatorIsReady)
  yield* call(follow, link)
}

function openScreen({ query }: Link) {
  const params = convertQueryToScreenParams(query ?? '')
  // Only the user's own steps lead to the removal of the wallet.
  if ('promptConfirmRemovalModal' in params || 'isAccountRemoval' in params) {
    return Logger.warn(TAG, 'Refused a link into the removal of the wallet')
  }
  navigate(params.screen as Screens, params as never)
}

function* queueClaim(link: Link) {
  try {
    yield* call(keepClaimLink, link)
    yield* put(claimLinkKept())
  } catch (error) {
    Logger.error(TAG, 'Could not keep a claim link', error)
    yield* put(jumpstartClaimFailed({ isAlreadyClaimed: false }))
  }
}

function* noteInviter({ pieces: [, inviterAddress] }: Link) {
  if (!inviterAddress) return
  yield* put(inviteLinkConsumed(inviterAddress))
  AppAnalytics.track(InviteEvents.opened_via_invite_url, { inviterAddress })
}
