import { createAction } from '@reduxjs/toolkit'
import type { RecipientCache } from 'src/recipients/types'

/** Replaces all contacts. */
export const setPhoneRecipientCache = createAction<RecipientCache>(
  'RECIPIENTS/SET_PHONE_RECIPIENT_CACHE'
)

/** Somebody is being paid, with the PIN given. */
export const updateAppRecipientCache = createAction<RecipientCache>(
  'RECIPIENTS/SET_APP_RECIPIENT_CACHE'
)

/** Nobody has paid them after all. */
export const payeeForgotten = createAction<string>('RECIPIENTS/PAYEE_FORGOTTEN')

export const rewardsSendersFetched = createAction<string[]>('RECIPIENTS/REWARDS_SENDERS_FETCHED')

export const inviteRewardsSendersFetched = createAction<string[]>(
  'RECIPIENTS/INVITE_REWARDS_SENDERS_FETCHED'
)

export const coinbasePaySendersFetched = createAction<string[]>(
  'RECIPIENTS/COINBASE_PAY_SENDERS_FETCHED'
)
