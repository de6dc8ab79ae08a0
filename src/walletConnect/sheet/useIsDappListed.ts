import { activeDappSelector, dappsListSelector } from 'src/dapps/selectors'
import { useSelector } from 'src/store/hooks'
import { parseUrl } from 'src/utils/webAddress'
import { originOf } from 'src/walletConnect/sheet/dappOrigin'

/**
 * Whether the directory has a dapp of the same origin. Without a proof anybody may claim that origin; it counts only while
 * the app's browser shows a page of that host.
 */
export function useIsDappListed(url: string, isProven: boolean) {
  const dapps = useSelector(dappsListSelector)
  const shownHost = useSelector(activeDappSelector)?.shownHost
  const origin = originOf(url)
  return (
    !!origin &&
    (isProven || parseUrl(url)?.hostname === shownHost) &&
    dapps.some(({ dappUrl }) => originOf(dappUrl) === origin)
  )
}
