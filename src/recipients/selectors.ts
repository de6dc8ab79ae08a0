import { createSelector } from '@reduxjs/toolkit'
import {
  addressToDisplayNameSelector,
  addressToE164NumberSelector,
  e164NumberToAddressSelector,
  secureSendPhoneNumberMappingSelector,
} from 'src/identity/selectors'
import type { RecipientInfo } from 'src/recipients/types'
import type { StoreState } from 'src/store/StoreState'

export const phoneRecipientCacheSelector = (state: StoreState) =>
  state.recipients.phoneRecipientCache
const appRecipientCacheSelector = (state: StoreState) => state.recipients.appRecipientCache
export const rewardsSendersSelector = (state: StoreState) => state.recipients.rewardsSenders
export const inviteRewardsSendersSelector = (state: StoreState) =>
  state.recipients.inviteRewardsSenders
export const coinbasePaySendersSelector = (state: StoreState) => state.recipients.coinbasePaySenders

export const recipientInfoSelector = createSelector(
  [
    addressToE164NumberSelector,
    e164NumberToAddressSelector,
    secureSendPhoneNumberMappingSelector,
    phoneRecipientCacheSelector,
    appRecipientCacheSelector,
    addressToDisplayNameSelector,
  ],
  (
    addressToE164Number,
    e164NumberToAddress,
    secureSendPhoneNumberMapping,
    phoneRecipientCache,
    appRecipientCache,
    addressToDisplayName
  ): RecipientInfo => ({
    addressToE164Number,
    e164NumberToAddress,
    secureSendPhoneNumberMapping,
    phoneRecipientCache,
    appRecipientCache,
    addressToDisplayName,
  })
)
