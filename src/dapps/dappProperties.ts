import type { DappProperties } from 'src/dapps/events'
import type { Dapp, DappSection } from 'src/dapps/types'

/** How analytics name a dapp. */
export const dappProperties = (dapp: Dapp, section: DappSection): DappProperties => ({
  categories: dapp.categories,
  dappId: dapp.id,
  dappName: dapp.name,
  section,
})
