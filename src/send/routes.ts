import type { SendOrigin } from 'src/analytics/types'
import type { Screens } from 'src/navigator/Screens'
import type { Payee, Recipient } from 'src/recipients/types'
import type { SendTransactionData, TokenChoice } from 'src/send/types'

interface Source {
  origin: SendOrigin
  /** The payee came from a scanned code or a pay link. */
  isFromScan: boolean
}

interface ConfirmationParams extends Source {
  transactionData: SendTransactionData
}

interface ValidateRecipientParams extends TokenChoice {
  recipient: Recipient
  origin: SendOrigin
  /**
   * Who asked for the payment: one more address that the number may stand for. No screen gives it so far, but others
   * build on it.
   */
  requesterAddress?: string
}

export interface SendRoutes {
  [Screens.SendSelectRecipient]: TokenChoice | undefined
  [Screens.SendEnterAmount]: Source & TokenChoice & { recipient: Payee }
  [Screens.SendConfirmation]: ConfirmationParams
  [Screens.SendConfirmationModal]: ConfirmationParams
  [Screens.ValidateRecipientIntro]: ValidateRecipientParams
  [Screens.ValidateRecipientAccount]: ValidateRecipientParams
}
