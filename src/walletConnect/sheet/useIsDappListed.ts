import { dappsListSelector } from 'src/dapps/selectors'
import { useSelector } from 'src/store/hooks'
import { originOf } from 'src/walletConnect/sheet/dappOrigin'

/** Whether the directory has a dapp of the same origin. */
export function useIsDappListed(url: string) {
  const dapps = useSelector(dappsListSelector)
  const origin = originOf(url)
  return !!origin && dapps.some(({ dappUrl }) => originOf(dappUrl) === origin)
}
