import { createSelector } from '@reduxjs/toolkit'
import { phoneNumberVerifiedSelector } from 'src/app/selectors'
import { usdToLocalCurrencyRateSelector } from 'src/localCurrency/selectors'
import {
  getContactName,
  getPaidName,
  getRecipientFromAddress,
  isLikeName,
  looksAlike,
  recipientHasAddress,
  recipientHasNumber,
  withoutForm,
} from 'src/recipients/recipient'
import { recipientInfoSelector } from 'src/recipients/selectors'
import { type Payee, type Recipient, RecipientType } from 'src/recipients/types'
import { InviteRewardsType, type RecentPayment } from 'src/send/types'
import type { StoreState } from 'src/store/StoreState'
import { tokensWithTokenBalanceAndAddressSelector } from 'src/tokens/selectors'
import { feedFirstPageSelector, transactionsSelector } from 'src/transactions/selectors'
import { TokenTransactionTypeV2, TransactionStatus } from 'src/transactions/types'
import type { NetworkId } from 'src/web3/networks'
import { walletAddressSelector } from 'src/web3/selectors'

export const isSendingSelector = (state: StoreState) => state.send.isSending
export const paidScreensSelector = (state: StoreState) => state.send.paidScreens
export const lastUsedTokenIdSelector = (state: StoreState) => state.send.lastUsedTokenId
export const getRecentPayments = (state: StoreState) => state.send.recentPayments

/** These and, as far as the activity has been read, what another phone with this wallet has paid. Oldest first. */
export const paymentsOfAllPhonesSelector = createSelector(
  [
    getRecentPayments,
    transactionsSelector,
    feedFirstPageSelector,
    (state: StoreState) => state.tokens.tokenBalances,
  ],
  (own, legacy, newer, tokens): RecentPayment[] => {
    const known = new Set(own.map(({ hash }) => hash))
    const others = [...legacy, ...newer].flatMap((item) => {
      const { transactionHash: hash, timestamp, status, type } = item
      if (type !== TokenTransactionTypeV2.Sent || status !== TransactionStatus.Complete) return []
      const { tokenId, value } = item.amount
      // Anybody can report payments of a token that they have made up.
      if (known.has(hash) || !tokens[tokenId]) return []
      known.add(hash)
      return [{ hash, timestamp, tokenId, address: item.address, amount: Math.abs(+value) }]
    })
    return [...own, ...others].sort((a, b) => a.timestamp - b.timestamp)
  }
)

/**
 * Whether all that has gone to an address went on other networks. An exchange may not count what comes on this
 * one, and a contract's address may be somebody else's here. Whoever has linked a number holds a key, which is good on all.
 */
export function isPaidElsewhereSelector(state: StoreState, payee: string, networkId?: NetworkId) {
  const address = payee.toLowerCase()
  const recent = paymentsOfAllPhonesSelector(state).flatMap(({ tokenId, address = '' }) =>
    tokenId ? `${tokenId.split(':')[0]}:${address.toLowerCase()}` : []
  )
  const places = [...state.transactions.paidOn, ...recent].filter((place) =>
    place.endsWith(`:${address}`)
  )
  return (
    places.length > 0 &&
    !places.includes(`${networkId}:${address}`) &&
    !recipientHasNumber(getRecipientFromAddress(address, recipientInfoSelector(state)))
  )
}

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

/**
 * What the payer should know of whom they pay, for thieves take over names, and make addresses that look like those of
 * people's friends: that the address looks like another one that the wallet knows, that the name, or one like it, was paid
 * elsewhere, that a contact went by another name, that a number or a name has never led there in a payment, or just that the
 * wallet doesn't know it. Who has paid the owner isn't known by that, but thieves' addresses may look like theirs.
 * @param isChosen by their number, or as a contact. Then no other address counts, but the name does: a stranger may say
 *     that theirs is a friend's new number.
 */
export function payeeNoticeSelector(
  state: StoreState,
  payee: Payee,
  isChosen: boolean
):
  | 'knownAlike'
  | 'paidNamesake'
  | 'paidOtherwise'
  | 'mayHaveNewOwner'
  | 'unknownPayee'
  | 'compareAddress'
  | undefined {
  const info = recipientInfoSelector(state)
  const { appRecipientCache: paid, e164NumberToAddress } = info
  const address = payee.address.toLowerCase()
  const { partners, payees } = state.transactions
  const inLowerCase = (addresses: (string | null | undefined)[]) =>
    addresses.flatMap((each) => each?.toLowerCase() ?? [])
  // Anybody can have themselves paid a trifle, which isn't enough to be known.
  const isKnown = [...payees, ...inLowerCase([walletAddressSelector(state)])].includes(address)
  // Older versions kept no others than the recent ones.
  const recents = state.send.recentRecipients.map((recent) => recent.address)
  const today = state.send.recentPayments.map((payment) => payment.address)
  const sentTo = inLowerCase([
    ...[...Object.keys(paid), ...recents, ...today],
    walletAddressSelector(state),
  ])
  // Whose address the owner may copy from the activity.
  const listed = [...transactionsSelector(state), ...feedFirstPageSelector(state)].map((item) =>
    'address' in item && 'amount' in item && +item.amount.value ? item.address : null
  )
  const seen = inLowerCase([...Object.values(e164NumberToAddress).flat(), ...listed])
  const isAlike = (other: string) => other !== address && looksAlike(other, address)
  // Cents are cheap: who has sent no more than that raises no doubts about those who were paid.
  const others = [...sentTo, ...payees, ...partners, ...(isKnown ? [] : seen)]
  if (!isChosen && others.some(isAlike)) return 'knownAlike'

  const name = payee.name ?? payee.claimedName ?? ''
  const isNamedSo = (other?: string) =>
    payee.name ? withoutForm(other) === withoutForm(name) : isLikeName(name, other)
  const hasName = (other?: Recipient) =>
    !!other && !!withoutForm(name) && [getPaidName(other), getContactName(other)].some(isNamedSo)
  if (!hasName(paid[address]) && Object.values(paid).some(hasName)) {
    return 'paidNamesake'
  }
  // Whoever holds the unlocked phone, or a friend's old number, can put themselves in the place of a contact, and whoever was
  // paid once can ask again in a friend's name.
  const isNewName = payee.contactId
    ? !isLikeName(name, getContactName(paid[address] ?? payee))
    : !payee.name && !!withoutForm(name) && !hasName(paid[address])
  if (paid[address] && isNewName) return 'paidOtherwise'
  if (!isChosen && payee.recipientType !== RecipientType.Nomspace) {
    // It can always be another one that looks alike, and anybody can take a name.
    return sentTo.includes(address) || isKnown ? 'compareAddress' : 'unknownPayee'
  }
  // That an address was paid says nothing of whose the number or the name is.
  const { recipientType, name: paidName, e164PhoneNumber } = paid[address] ?? {}
  const isPaidSo = isChosen
    ? !!e164PhoneNumber && e164PhoneNumber === info.addressToE164Number[address]
    : recipientType === RecipientType.Nomspace && paidName === payee.name
  return isKnown && isPaidSo ? undefined : 'mayHaveNewOwner'
}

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
