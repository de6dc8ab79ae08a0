import type { StoreState } from 'src/store/StoreState'

export const rawWalletAddressSelector = (state: StoreState) => state.web3.account

/** The wallet's address in lower case, or null before there is an account. */
export const walletAddressSelector = (state: StoreState) =>
  state.web3.account?.toLowerCase() ?? null

export const currentAccountSelector = walletAddressSelector
