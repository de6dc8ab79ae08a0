import type { StoreState } from 'src/store/StoreState'

export const fiatConnectQuotesSelector = (state: StoreState) => state.fiatConnect.quotes
export const fiatConnectQuotesLoadingSelector = (state: StoreState) =>
  state.fiatConnect.quotesLoading
export const fiatConnectQuotesErrorSelector = (state: StoreState) => state.fiatConnect.quotesError
export const fiatConnectTransferSelector = (state: StoreState) => state.fiatConnect.transfer
export const purchasesSelector = (state: StoreState) => state.fiatConnect.purchases
export const fiatConnectProvidersSelector = (state: StoreState) => state.fiatConnect.providers
export const cachedFiatAccountUsesSelector = (state: StoreState) =>
  state.fiatConnect.cachedFiatAccountUses
export const attemptReturnUserFlowLoadingSelector = (state: StoreState) =>
  state.fiatConnect.attemptReturnUserFlowLoading
export const selectFiatConnectQuoteLoadingSelector = (state: StoreState) =>
  state.fiatConnect.selectFiatConnectQuoteLoading
export const sendingFiatAccountStatusSelector = (state: StoreState) =>
  state.fiatConnect.sendingFiatAccountStatus
export const kycTryAgainLoadingSelector = (state: StoreState) =>
  state.fiatConnect.kycTryAgainLoading
export const cachedQuoteParamsSelector = (state: StoreState) => state.fiatConnect.cachedQuoteParams
export const schemaCountryOverridesSelector = (state: StoreState) =>
  state.fiatConnect.schemaCountryOverrides
export const personaInProgressSelector = (state: StoreState) => state.fiatConnect.personaInProgress

/** @param txHash in lower case */
export const getCachedFiatConnectTransferSelector = (txHash: string) => (state: StoreState) =>
  state.fiatConnect.cachedTransfers[txHash]
