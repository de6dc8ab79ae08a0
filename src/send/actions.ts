import { createAction } from '@reduxjs/toolkit'
import type BigNumber from 'bignumber.js'
import type { SerializablePreparedTransaction } from 'src/chain/types'
import type { Recipient } from 'src/recipients/types'
import type { NetworkId } from 'src/web3/networks'

/**
 * @param amount in whole tokens.
 * @param fromModal the confirmation is the modal screen, from which a success goes back instead of home.
 * @param confirmation the key of the screen on which the user confirmed it.
 */
export const sendPayment = createAction(
  'SEND/SEND_PAYMENT',
  (
    amount: BigNumber,
    tokenId: string,
    usdAmount: BigNumber | null,
    recipient: Recipient,
    fromModal: boolean,
    preparedTransaction: SerializablePreparedTransaction,
    confirmation: string
  ) => ({
    payload: {
      amount,
      tokenId,
      usdAmount,
      recipient,
      fromModal,
      preparedTransaction,
      confirmation,
    },
  })
)

/** The payment is out of the user's hands: mined, or still pending when the wait for it ended. */
export const sendPaymentSuccess = createAction<{
  confirmation: string
  amount: BigNumber
  tokenId: string
  /** The transaction, if it wasn't mined by then. */
  pending?: { networkId: NetworkId; hash: string }
}>('SEND/SEND_PAYMENT_SUCCESS')

export const sendPaymentFailure = createAction<{ confirmation: string }>(
  'SEND/SEND_PAYMENT_FAILURE'
)
