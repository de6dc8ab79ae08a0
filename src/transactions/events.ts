import {
  EarnEvents,
  FiatExchangeEvents,
  HomeEvents,
  TransactionDetailsEvents,
} from 'src/analytics/Events'
import type { EarnTransaction } from 'src/transactions/feed/types'
import type { TokenTransactionTypeV2, TransactionStatus } from 'src/transactions/types'

type Shown = { transactionType: TokenTransactionTypeV2; transactionStatus: TransactionStatus }

export interface TransactionsEventProperties {
  [HomeEvents.transaction_feed_item_select]: { itemType: TokenTransactionTypeV2 }
  [EarnEvents.earn_feed_item_select]: { origin: EarnTransaction['type'] }
  [FiatExchangeEvents.cico_add_get_started_impression]: undefined
  [FiatExchangeEvents.cico_add_get_started_selected]: undefined
  [TransactionDetailsEvents.transaction_details_tap_details]: Shown
  [TransactionDetailsEvents.transaction_details_tap_check_status]: Shown
  [TransactionDetailsEvents.transaction_details_tap_retry]: Shown
  [TransactionDetailsEvents.transaction_details_tap_block_explorer]: Shown
}
