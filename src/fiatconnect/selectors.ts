import type { CachedFiatAccountUse } from 'src/fiatconnect/types'
import type { CICOFlow } from 'src/fiatExchanges/types'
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

/** Those of the same direction first: who has paid the owner in may have linked an account of theirs for that. */
export const usesFor = (flow: CICOFlow, uses: CachedFiatAccountUse[]) =>
  [...uses].sort((a, b) => Number(b.flow === flow) - Number(a.flow === flow))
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

/** Who has taken the payment of a withdrawal; nothing for any other payment. */
export function withdrawalProviderSelector({ fiatConnect }: StoreState, txHash = '') {
  const transfer = fiatConnect.cachedTransfers[txHash.toLowerCase()]
  return fiatConnect.providers?.find(({ id }) => id === transfer?.providerId)?.providerName
}

export const hasWithdrawnTo = (accountId: string, ofProvider: string) => (state: StoreState) =>
  Object.values(state.fiatConnect.cachedTransfers).some(
    ({ fiatAccountId, providerId }) => fiatAccountId === accountId && providerId === ofProvider
  )
