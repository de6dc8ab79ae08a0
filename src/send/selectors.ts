import { createSelector } from '@reduxjs/toolkit'
import { phoneNumberVerifiedSelector } from 'src/app/selectors'
import { usdToLocalCurrencyRateSelector } from 'src/localCurrency/selectors'
import {
  getRecipientFromAddress,
  recipientHasAddress,
  recipientHasNumber,
} from 'src/recipients/recipient'
import { recipientInfoSelector } from 'src/recipients/selectors'
import { type Payee, RecipientType } from 'src/recipients/types'
import { InviteRewardsType } from 'src/send/types'
import type { StoreState } from 'src/store/StoreState'
import { tokensWithTokenBalanceAndAddressSelector } from 'src/tokens/selectors'

export const isSendingSelector = (state: StoreState) => state.send.isSending
export const paidScreensSelector = (state: StoreState) => state.send.paidScreens
export const lastUsedTokenIdSelector = (state: StoreState) => state.send.lastUsedTokenId
export const getRecentPayments = (state: StoreState) => state.send.recentPayments

/** The wallets paid last, as they are called today. */
export const recentRecipientsSelector = createSelector(
  [(state: StoreState) => state.send.recentRecipients, recipientInfoSelector],
  (recents, info): Payee[] =>
    recents.filter(recipientHasAddress).map(({ address }) => {
      const payee = getRecipientFromAddress(address, info)
      // Whoever is known by a number is looked up by it again.
      return recipientHasNumber(payee)
        ? { ...payee, recipientType: RecipientType.PhoneNumber }
        : payee
    })
)

export function inviteRewardsTypeSelector(state: StoreState): InviteRewardsType {
  switch (state.send.inviteRewardsVersion) {
    case 'v4':
      return InviteRewardsType.NFT
    case 'v5':
      return InviteRewardsType.CUSD
    default:
      return InviteRewardsType.NONE
  }
}

export const inviteRewardsActiveSelector = (state: StoreState) =>
  inviteRewardsTypeSelector(state) !== InviteRewardsType.NONE && phoneNumberVerifiedSelector(state)

export const canSendTokensSelector = (state: StoreState) =>
  tokensWithTokenBalanceAndAddressSelector(state).length > 0 &&
  usdToLocalCurrencyRateSelector(state) !== null
