import { deepLinkDeferred, openDeepLink } from 'src/app/actions'
import type { PendingDeepLink } from 'src/app/types'
import { DYNAMIC_LINK_DOMAIN_URI_PREFIX } from 'src/config'
import {
  carriedLink,
  isClaimLink,
  isWalletConnectLink,
  needsSecureOrigin,
  parseLink,
} from 'src/deepLinks/parse'
import { linkMayOpenSelector } from 'src/deepLinks/selectors'
import { keepClaimLink } from 'src/deepLinks/waitingClaims'
import { currentState, dispatch } from 'src/store/currentStore'
import { Logger } from 'src/utils/Logger'
import { holdsSecretLink } from 'src/utils/redactUrl'

const TAG = 'useDeepLinks/handleOpenURL'

const dynamicLinkStart = DYNAMIC_LINK_DOMAIN_URI_PREFIX?.replace(/\/?$/, '/')

/** Links with a key in them that aren't worth keeping over a restart. */
const waitingInMemory: PendingDeepLink[] = []

/** Opens a link from outside, or has it wait until the wallet is ready for it. */
export function takeLink(url: string, isSecureOrigin: boolean) {
  const link = parseLink(url, isSecureOrigin)
  const isDynamic = !!dynamicLinkStart && url.startsWith(dynamicLinkStart)
  const carried = (isDynamic || link.pathname === '/') && carriedLink(url)
  if (carried) {
    takeLink(carried, false)
  } else if (isDynamic) {
    void takeShortLink(url.split(/[?#]/)[0]!)
  } else if (linkMayOpenSelector(currentState())) {
    dispatch(openDeepLink(url, isSecureOrigin))
  } else if (isClaimLink(link)) {
    keepClaimLink(link).catch((error) => Logger.error(TAG, 'Could not keep a claim link', error))
  } else if (isWalletConnectLink(url) || holdsSecretLink(url)) {
    waitingInMemory.push({ url, isSecureOrigin })
  } else {
    dispatch(deepLinkDeferred(url, isSecureOrigin))
  }
}

/** Within this time, in ms, a tap on a message is told by both its ways, also on a slow phone. */
const SAME_TAP_MS = 5000
let lastTap = { url: '', isSecureOrigin: false, time: 0 }

/** Takes a link from the phone, which tells a message's twice: once as ours, and once like anybody's. */
export function takeTappedLink(url: string, isSecureOrigin: boolean) {
  const isSameTap =
    url === lastTap.url &&
    isSecureOrigin !== lastTap.isSecureOrigin &&
    Date.now() - lastTap.time < SAME_TAP_MS
  const didNothingYet = isSecureOrigin && needsSecureOrigin(parseLink(url))
  lastTap = { url, isSecureOrigin, time: Date.now() }
  if (!isSameTap || didNothingYet) takeLink(url, isSecureOrigin)
}

/** A phone hands the link host's addresses to the app without asking the host where they lead. */
async function takeShortLink(url: string) {
  try {
    const { resolveShortLink } = await import('src/invite/dynamicLinks')
    const link = await resolveShortLink(url)
    // Short links that lead to each other could go round for ever.
    if (!link.startsWith(dynamicLinkStart!)) takeLink(link, false)
  } catch (error) {
    Logger.warn(TAG, 'Ignoring dynamic link', url, error)
  }
}

export const takeLinksWaitingInMemory = () => waitingInMemory.splice(0)
