import { TransactionDetailsEvents } from 'src/analytics/Events'
import { Colors } from 'src/styles/colors'
import { TransactionStatus } from 'src/transactions/types'

export const statusLooks = {
  [TransactionStatus.Complete]: {
    badge: 'transactionStatus.transactionIsCompleted',
    action: 'transactionDetailsActions.showCompletedTransactionDetails',
    event: TransactionDetailsEvents.transaction_details_tap_details,
    color: Colors.successDark,
    backgroundColor: Colors.successLight,
  },
  [TransactionStatus.Pending]: {
    badge: 'transactionStatus.transactionIsPending',
    action: 'transactionDetailsActions.checkPendingTransactionStatus',
    event: TransactionDetailsEvents.transaction_details_tap_check_status,
    color: Colors.warningDark,
    backgroundColor: Colors.warningLight,
  },
  [TransactionStatus.Failed]: {
    badge: 'transactionStatus.transactionIsFailed',
    action: 'transactionDetailsActions.retryFailedTransaction',
    event: TransactionDetailsEvents.transaction_details_tap_retry,
    color: Colors.errorDark,
    backgroundColor: Colors.errorLight,
  },
} as const
