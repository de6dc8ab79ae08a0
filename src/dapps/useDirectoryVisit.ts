import { useEffect } from 'react'
import { AppAnalytics } from 'src/analytics/AppAnalytics'
import { DappExplorerEvents } from 'src/analytics/Events'
import { dappsListApiUrlSelector } from 'src/dapps/selectors'
import { fetchDappsList } from 'src/dapps/slice'
import { useDispatch, useSelector } from 'src/store/hooks'
import { useOnMount } from 'src/utils/useOnMount'

/** Whatever shows the directory asks for a fresh one when it opens, or once the service's address is known. */
export function useDirectoryVisit() {
  const dispatch = useDispatch()
  const url = useSelector(dappsListApiUrlSelector)
  // biome-ignore lint/correctness/useExhaustiveDependencies: another address has another directory
  useEffect(() => void dispatch(fetchDappsList()), [dispatch, url])
  useOnMount(() => AppAnalytics.track(DappExplorerEvents.dapp_screen_open))
}
