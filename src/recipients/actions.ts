import { createAction } from '@reduxjs/toolkit'
import type { RecipientCache } from 'src/recipients/types'

/** Replaces all contacts. */
export const setPhoneRecipientCache = createAction<RecipientCache>(
  'RECIPIENTS/SET_PHONE_RECIPIENT_CACHE'
)

/** Adds payees by their addresses. */
export const updateAppRecipientCache = createAction<RecipientCache>(
  'RECIPIENTS/SET_APP_RECIPIENT_CACHE'
)

export const rewardsSendersFetched = createAction<string[]>('RECIPIENTS/REWARDS_SENDERS_FETCHED')

export const inviteRewardsSendersFetched = createAction<string[]>(
  'RECIPIENTS/INVITE_REWARDS_SENDERS_FETCHED'
)

export const coinbasePaySendersFetched = createAction<string[]>(
  'RECIPIENTS/COINBASE_PAY_SENDERS_FETCHED'
)
