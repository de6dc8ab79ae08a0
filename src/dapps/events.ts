import type { DappExplorerEvents } from 'src/analytics/Events'
import type { DappSection } from 'src/dapps/types'
import type { Screens } from 'src/navigator/Screens'

export type DappProperties = {
  categories: string[]
  dappId: string
  dappName: string
  section: DappSection
}

/** Where a dapp stood when it was opened. */
export type DappPlace = {
  /** Within its section, from 1. */
  position?: number
  activeFilter?: string
  activeSearchTerm?: string
  fromScreen?: Screens
}

export interface DappsEventProperties {
  [DappExplorerEvents.dapp_open]: DappProperties & DappPlace
  [DappExplorerEvents.dapp_close]: DappProperties
  [DappExplorerEvents.dapp_favorite]: DappProperties
  [DappExplorerEvents.dapp_unfavorite]: DappProperties
  [DappExplorerEvents.dapp_filter]: { filterId: string; remove: boolean }
  [DappExplorerEvents.dapp_screen_open]: undefined
  [DappExplorerEvents.dapp_explore_all]: undefined
}
