import { activeDappSelector, dappsListSelector } from 'src/dapps/selectors'
import { useSelector } from 'src/store/hooks'
import { originOf } from 'src/walletConnect/sheet/dappOrigin'

/**
 * Whether the directory has a dapp of the same origin. Without a proof anybody may claim that origin; it counts only while
 * the user has that dapp open in the app.
 */
export function useIsDappListed(url: string, isProven: boolean) {
  const dapps = useSelector(dappsListSelector)
  const opened = originOf(useSelector(activeDappSelector)?.dappUrl ?? '')
  const origin = originOf(url)
  return (
    !!origin &&
    (isProven || origin === opened) &&
    dapps.some(({ dappUrl }) => originOf(dappUrl) === origin)
  )
}
