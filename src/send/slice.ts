import { createSlice } from '@reduxjs/toolkit'
import { updateRemoteConfigValues } from 'src/app/actions'
import { REMOTE_CONFIG_VALUES_DEFAULTS } from 'src/firebase/remoteConfigValuesDefaults'
import { type Recipient, RecipientType } from 'src/recipients/types'
import { sendPayment, sendPaymentFailure, sendPaymentSuccess } from 'src/send/actions'
import { transactionConfirmed } from 'src/transactions/slice'
import { TransactionStatus } from 'src/transactions/types'
import { ONE_DAY_IN_MILLIS } from 'src/utils/timeConstants'

const RECENT_RECIPIENTS_TO_STORE = 8

interface RecentPayment {
  /** In whole tokens. */
  amount: number
  /** In ms. */
  timestamp: number
  /** These two lack where an older version has paid. */
  address?: string
  tokenId?: string
  /** Of a transaction that was still pending when the wait for it ended. */
  hash?: string
}

export interface State {
  /** A payment is on its way: it has neither succeeded nor failed. */
  isSending: boolean
  /** What it pays, from the press of the button on: to sign it may take long. */
  underWay?: { address: string; tokenId: string; amount: string }
  /** The keys of confirmation screens whose payment was made: none pays again while it closes. */
  paidScreens: string[]
  /** The wallets paid, the latest first, whether or not the payment went through. Only their addresses count. */
  recentRecipients: Recipient[]
  /** The last payment and those of the 24 hours before it, oldest first. */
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

export const { reducer } = createSlice({
  name: 'send',
  initialState,
  reducers: {},
  extraReducers: (builder) =>
    builder
      .addCase(sendPayment, (state, { payload: { recipient, tokenId, amount } }) => {
        const { address } = recipient
        const others = state.recentRecipients.filter((recent) => recent.address !== address)
        state.recentRecipients = [
          { address, recipientType: RecipientType.Address },
          ...others,
        ].slice(0, RECENT_RECIPIENTS_TO_STORE)
        state.isSending = true
        state.underWay = address ? { address, tokenId, amount: amount.toFixed() } : undefined
      })
      .addCase(sendPaymentSuccess, (state, { payload }) => {
        const { confirmation, amount, tokenId, pending } = payload
        const now = Date.now()
        state.recentPayments = [
          ...state.recentPayments.filter(({ timestamp }) => now - timestamp < ONE_DAY_IN_MILLIS),
          {
            amount: amount.toNumber(),
            timestamp: now,
            address: state.underWay?.address,
            tokenId,
            hash: pending?.hash,
          },
        ]
        state.lastUsedTokenId = tokenId
        state.paidScreens.push(confirmation)
        state.isSending = false
        state.underWay = undefined
      })
      .addCase(sendPaymentFailure, (state) => {
        state.isSending = false
        state.underWay = undefined
      })
      .addCase(transactionConfirmed, (state, { payload: { receipt } }) => {
        // Nothing was sent after all.
        if (receipt.status !== TransactionStatus.Failed) return
        state.recentPayments = state.recentPayments.filter(
          ({ hash }) => hash !== receipt.transactionHash
        )
      })
      .addCase(updateRemoteConfigValues, (state, { payload }) => {
        state.inviteRewardsVersion = payload.configValues.inviteRewardsVersion
      }),
})
