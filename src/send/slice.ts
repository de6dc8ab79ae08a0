import { createSlice } from '@reduxjs/toolkit'
import { updateRemoteConfigValues } from 'src/app/actions'
import { REMOTE_CONFIG_VALUES_DEFAULTS } from 'src/firebase/remoteConfigValuesDefaults'
import { payeeForgotten, updateAppRecipientCache } from 'src/recipients/actions'
import { type Recipient, RecipientType } from 'src/recipients/types'
import { paymentMade, sendPayment, sendPaymentFailure, sendPaymentSuccess } from 'src/send/actions'
import type { RecentPayment } from 'src/send/types'
import {
  addStandbyTransaction,
  transactionEnded,
  transactionWithdrawn,
} from 'src/transactions/slice'
import { spentBy } from 'src/transactions/spentBy'
import { ONE_DAY_IN_MILLIS } from 'src/utils/timeConstants'

const RECENT_RECIPIENTS_TO_STORE = 8

export interface State {
  /** A payment is on its way: it has neither succeeded nor failed. */
  isSending: boolean
  /** What it pays, from the press of the button on: to sign it may take long. */
  underWay?: { address: string; tokenId: string; amount: string }
  /** The keys of confirmation screens whose payment was made: none pays again while it closes. */
  paidScreens: string[]
  /** The wallets paid, the latest first, whether or not the payment went through. Only their addresses count. */
  recentRecipients: Recipient[]
  /**
   * The last payment and those of the 24 hours before it, oldest first, but for those that are known to have failed. What
   * was swapped or put into a pool counts as well, without an address.
   */
  recentPayments: RecentPayment[]
  inviteRewardsVersion: string
  lastUsedTokenId?: string
  /** These only keep the shape of the stored state. */
  encryptedComment: null
  isEncryptingComment: boolean
}

const initialState: State = {
  isSending: false,
  paidScreens: [],
  recentRecipients: [],
  recentPayments: [],
  inviteRewardsVersion: REMOTE_CONFIG_VALUES_DEFAULTS.inviteRewardsVersion,
  encryptedComment: null,
  isEncryptingComment: false,
}

/** Nothing was sent after all. */
function forget(state: State, failed: string) {
  state.recentPayments = state.recentPayments.filter(({ hash }) => hash !== failed)
}

function remember(state: State, payment: RecentPayment) {
  const isRecent = ({ timestamp }: RecentPayment) =>
    payment.timestamp - timestamp < ONE_DAY_IN_MILLIS
  state.recentPayments = [...state.recentPayments.filter(isRecent), payment]
}

export const { reducer } = createSlice({
  name: 'send',
  initialState,
  reducers: {},
  extraReducers: (builder) =>
    builder
      .addCase(sendPayment, (state, { payload: { recipient, tokenId, amount } }) => {
        const { address } = recipient
        state.isSending = true
        state.underWay = address ? { address, tokenId, amount: amount.toFixed() } : undefined
      })
      .addCase(updateAppRecipientCache, (state, { payload }) => {
        const recipientType = RecipientType.Address
        state.recentRecipients = [
          ...Object.keys(payload).map((address) => ({ address, recipientType })),
          ...state.recentRecipients.filter(({ address = '' }) => !payload[address]),
        ].slice(0, RECENT_RECIPIENTS_TO_STORE)
      })
      .addCase(payeeForgotten, (state, { payload }) => {
        state.recentRecipients = state.recentRecipients.filter(({ address }) => address !== payload)
      })
      .addCase(sendPaymentSuccess, (state, { payload }) => {
        const { confirmation, tokenId } = payload
        state.lastUsedTokenId = tokenId
        state.paidScreens.push(confirmation)
        state.isSending = false
        state.underWay = undefined
      })
      .addCase(sendPaymentFailure, (state) => {
        state.isSending = false
        state.underWay = undefined
      })
      // Stored before the transaction leaves: it may go out although the app is closed.
      .addCase(addStandbyTransaction, (state, { payload }) => {
        const spent = spentBy(payload)
        if (!spent) return
        const { timestamp, transactionHash: hash } = payload
        const address = 'address' in payload ? payload.address : undefined
        const { tokenId, value } = spent
        remember(state, { address, amount: Math.abs(+value), tokenId, timestamp, hash })
      })
      .addCase(paymentMade, (state, { payload }) => remember(state, payload))
      .addCase(transactionWithdrawn, (state, { payload: hash }) => forget(state, hash))
      .addCase(transactionEnded, (state, { payload: { hash, end } }) => {
        if (end !== 'success') forget(state, hash)
      })
      .addCase(updateRemoteConfigValues, (state, { payload }) => {
        state.inviteRewardsVersion = payload.configValues.inviteRewardsVersion
      }),
})
