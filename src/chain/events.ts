import type { TransactionEvents } from 'src/analytics/Events'
import type { TransactionOrigin } from 'src/chain/types'
import type { NetworkId } from 'src/web3/networks'

export interface ChainEventProperties {
  [TransactionEvents.transaction_prepare_insufficient_gas]: {
    origin: TransactionOrigin
    networkId: NetworkId
  }
}
