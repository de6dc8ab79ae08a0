import type { StoreState } from 'src/store/StoreState'

export const rawWalletAddressSelector = (state: StoreState) => state.web3.account

/** The wallet's address in lower case, or null before there is an account. */
export const walletAddressSelector = (state: StoreState) =>
  state.web3.account?.toLowerCase() ?? null

export const currentAccountSelector = walletAddressSelector

/** The wallet is there, and its owner isn't through the onboarding yet. */
export const isNewWalletSelector = (state: StoreState) =>
  !!currentAccountSelector(state) && !state.identity.hasSeenVerificationNux
