import { hasVisitedHomeSelector } from 'src/home/selectors'
import type { StoreState } from 'src/store/StoreState'
import { walletAddressSelector } from 'src/web3/selectors'

export const linkMayOpenSelector = (state: StoreState) =>
  !!walletAddressSelector(state) && hasVisitedHomeSelector(state)
