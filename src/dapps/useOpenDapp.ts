import { Keyboard } from 'react-native'
import { AppAnalytics } from 'src/analytics/AppAnalytics'
import { DappExplorerEvents } from 'src/analytics/Events'
import { dappProperties } from 'src/dapps/dappProperties'
import type { DappPlace } from 'src/dapps/events'
import { dappSelected } from 'src/dapps/slice'
import type { ActiveDapp } from 'src/dapps/types'
import { useDispatch } from 'src/store/hooks'

export function useOpenDapp() {
  const dispatch = useDispatch()
  const onSelectDapp = (dapp: ActiveDapp, place: DappPlace = {}) => {
    AppAnalytics.track(DappExplorerEvents.dapp_open, {
      ...dappProperties(dapp, dapp.openedFrom),
      ...place,
    })
    dispatch(dappSelected({ dapp }))
    Keyboard.dismiss()
  }
  return { onSelectDapp }
}
