import { useEffect } from 'react'
import { AppAnalytics } from 'src/analytics/AppAnalytics'
import { DappExplorerEvents } from 'src/analytics/Events'
import { dappProperties } from 'src/dapps/dappProperties'
import { activeDappSelector } from 'src/dapps/selectors'
import { dappSessionEnded, pageShown } from 'src/dapps/slice'
import { useDispatch, useSelector } from 'src/store/hooks'
import { useOnMount } from 'src/utils/useOnMount'

/**
 * The dapp that is active when a screen opens stays so until the screen goes.
 *
 * @param host whose page it shows: a link may have led away from the dapp.
 */
export function useDappSession(host: string) {
  const dispatch = useDispatch()
  const dapp = useSelector(activeDappSelector)
  useEffect(() => {
    dispatch(pageShown(host))
  }, [dispatch, host])
  useOnMount(() => {
    if (!dapp) return
    return () => {
      dispatch(dappSessionEnded())
      AppAnalytics.track(DappExplorerEvents.dapp_close, dappProperties(dapp, dapp.openedFrom))
    }
  })
}
