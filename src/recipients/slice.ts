import { createSlice } from '@reduxjs/toolkit'
import {
  coinbasePaySendersFetched,
  inviteRewardsSendersFetched,
  rewardsSendersFetched,
  setPhoneRecipientCache,
} from 'src/recipients/actions'
import { recipientHasAddress } from 'src/recipients/recipient'
import { type RecipientCache, RecipientType } from 'src/recipients/types'
import { sendPayment } from 'src/send/actions'

export interface State {
  /** The device's contacts, by number. */
  phoneRecipientCache: RecipientCache
  /** Payees that were paid by a registered name, by address. Older versions put there what links said, too. */
  appRecipientCache: RecipientCache
  /** The addresses by which the feed knows what a received transfer is. */
  rewardsSenders: string[]
  inviteRewardsSenders: string[]
  coinbasePaySenders: string[]
}

const initialState: State = {
  phoneRecipientCache: {},
  appRecipientCache: {},
  rewardsSenders: [],
  inviteRewardsSenders: [],
  coinbasePaySenders: [],
}

export const { reducer } = createSlice({
  name: 'recipients',
  initialState,
  reducers: {},
  extraReducers: (builder) =>
    builder
      .addCase(setPhoneRecipientCache, (state, { payload }) => {
        state.phoneRecipientCache = payload
      })
      .addCase(sendPayment, (state, { payload: { recipient } }) => {
        // Nothing else leads from the address back to the name.
        if (recipient.recipientType === RecipientType.Nomspace && recipientHasAddress(recipient)) {
          state.appRecipientCache[recipient.address] = recipient
        }
      })
      .addCase(rewardsSendersFetched, (state, { payload }) => {
        state.rewardsSenders = payload
      })
      .addCase(inviteRewardsSendersFetched, (state, { payload }) => {
        state.inviteRewardsSenders = payload
      })
      .addCase(coinbasePaySendersFetched, (state, { payload }) => {
        state.coinbasePaySenders = payload
      }),
})
