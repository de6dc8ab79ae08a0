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
import { navigate, pushToStack, whenNavigatorIsReady } from 'src/navigator/NavigationService'
import { Screens } from 'src/navigator/Screens'
import { visitNow } from 'src/navigator/visits'
import { userInSanctionedCountrySelector } from 'src/networkInfo/selectors'
import { untilPinIsTyped } from 'src/pincode/untilPinIsTyped'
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

/** Phones open the app for these alone. WalletConnect's links go their own way. */
type Start = Exclude<keyof typeof import('../../config/linkPaths.json'), 'wc'>

interface Path {
  /** Analytics get the whole link, or its start alone: the rest may be a key. */
  analyticsGet: 'all' | 'start'
  matches: (link: Link) => boolean
  follow: (link: Link) => unknown
}

/**
 * Where links lead, by the first piece of their path. The first that matches is followed. A screen that is pushed
 * leaves open what is being read.
 */
const paths: Record<Start, Path> = {
  pay: {
    analyticsGet: 'all',
    matches: ({ pathname }) => pathname.startsWith('/pay'),
    follow: ({ url }) => handlePaymentDeeplink(url),
  },
  cashIn: {
    analyticsGet: 'all',
    matches: ({ pathname, query }) => pathname === '/cashIn' && query === null,
    follow: () =>
      navigate(Screens.FiatExchangeCurrencyBottomSheet, { flow: FiatExchangeFlow.CashIn }),
  },
  bidali: {
    analyticsGet: 'all',
    matches: ({ pathname }) => pathname === '/bidali',
    follow: () => pushToStack(Screens.BidaliScreen),
  },
  'cash-in-success': {
    analyticsGet: 'all',
    matches: ({ pathname }) => pathname.startsWith('/cash-in-success'),
    follow: ({ pieces }) => pushToStack(Screens.CashInSuccess, { provider: pieces[1] }),
  },
  'cash-in-failure': {
    analyticsGet: 'all',
    matches: ({ pathname }) => pathname.startsWith('/cash-in-failure'),
    follow: () => visitNow().goHome(),
  },
  openScreen: {
    analyticsGet: 'all',
    matches: (link) => needsSecureOrigin(link) && link.isSecureOrigin && !!link.query,
    follow: openScreen,
  },
  share: {
    analyticsGet: 'all',
    matches: ({ pieces }) => pieces.length === 2 && pieces[0] === 'share',
    follow: noteInviter,
  },
  jumpstart: {
    analyticsGet: 'start',
    matches: (link) => link.pieces.length === 3 && isClaimLink(link),
    follow: queueClaim,
  },
  hooks: {
    analyticsGet: 'all',
    matches: ({ pathname }) => pathname === '/hooks/enablePreview' && allowHooksPreviewSelector(),
    follow: ({ url }) => handleEnableHooksPreviewDeepLink(url, HooksEnablePreviewOrigin.Deeplink),
  },
}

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
  // Of a path that isn't listed the rest may be a key, too.
  const mayGetAll = paths[pathStartsWith as Start]?.analyticsGet === 'all'
  AppAnalytics.track(AppEvents.handle_deeplink, {
    pathStartsWith,
    fullPath: mayGetAll ? redactUrl(link.pathname) : null,
    query: mayGetAll ? link.query && redactUrl(link.query) : null,
  })

  const path = Object.values(paths).find(({ matches }) => matches(link))
  if (!path) return
  yield* call(untilPinIsTyped)
  yield* call(path.follow, link)
}

function openScreen({ query }: Link) {
  const params = convertQueryToScreenParams(query ?? '')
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
