import { AppAnalytics } from 'src/analytics/AppAnalytics'
import { DappExplorerEvents } from 'src/analytics/Events'
import { dappProperties } from 'src/dapps/dappProperties'
import { activeDappSelector } from 'src/dapps/selectors'
import { dappSessionEnded } from 'src/dapps/slice'
import { useDispatch, useSelector } from 'src/store/hooks'
import { useOnMount } from 'src/utils/useOnMount'

/** The dapp that is active when a screen opens stays so until the screen goes. */
export function useDappSession() {
  const dispatch = useDispatch()
  const dapp = useSelector(activeDappSelector)
  useOnMount(() => {
    if (!dapp) return
    return () => {
      dispatch(dappSessionEnded())
      AppAnalytics.track(DappExplorerEvents.dapp_close, dappProperties(dapp, dapp.openedFrom))
    }
  })
}
