import type { Screens } from 'src/navigator/Screens'
import type { TokenTransfer } from 'src/transactions/feed/types'
import type { Nft, TokenTransaction } from 'src/transactions/types'
import type { NetworkId } from 'src/web3/networks'

export interface TransactionsRoutes {
  [Screens.TransactionDetailsScreen]: { transaction: TokenTransaction }
  [Screens.JumpstartTransactionDetailsScreen]: { transaction: TokenTransfer }
  [Screens.NftsInfoCarousel]: { nfts: Nft[]; networkId: NetworkId }
}
