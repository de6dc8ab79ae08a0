import { createAction } from '@reduxjs/toolkit'
import type { ProviderDisplayInfo } from 'src/fiatExchanges/types'

/** The gift-card page asks to be paid. One of the two callbacks tells it how that ended. */
export const bidaliPaymentRequested = createAction(
  'FIAT_EXCHANGES/BIDALI_PAYMENT_REQUESTED',
  (
    address: string,
    amount: string,
    currency: string,
    description: string,
    chargeId: string,
    onPaymentSent: () => void,
    onCancelled: () => void
  ) => ({
    payload: { address, amount, currency, description, chargeId, onPaymentSent, onCancelled },
  })
)

export const assignProviderToTxHash = createAction(
  'FIAT_EXCHANGES/ASSIGN_PROVIDER_TO_TX_HASH',
  (txHash: string, displayInfo: ProviderDisplayInfo) => ({ payload: { txHash, displayInfo } })
)

export const setProviderLogos = createAction(
  'SET_PROVIDER_LOGOS',
  (providerLogos: Record<string, string>) => ({ payload: { providerLogos } })
)
