import { AppAnalytics } from 'src/analytics/AppAnalytics'
import { DappExplorerEvents } from 'src/analytics/Events'
import { fetchDappsList } from 'src/dapps/slice'
import { useDispatch } from 'src/store/hooks'
import { useOnMount } from 'src/utils/useOnMount'

/** Whatever shows the directory asks for a fresh one when it opens. */
export function useDirectoryVisit() {
  const dispatch = useDispatch()
  useOnMount(() => {
    dispatch(fetchDappsList())
    AppAnalytics.track(DappExplorerEvents.dapp_screen_open)
  })
}
