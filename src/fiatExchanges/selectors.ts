import type { StoreState } from 'src/store/StoreState'
import { ONE_DAY_IN_MILLIS } from 'src/utils/timeConstants'

/** In ms. Whoever buys for the first time proves their identity, and may have to come back for the rest. */
const CHECKOUT_TIME = ONE_DAY_IN_MILLIS

export const txHashToFeedInfoSelector = (state: StoreState) => state.fiatExchanges.txHashToProvider
export const providerLogosSelector = (state: StoreState) => state.fiatExchanges.providerLogos

/** The names of the providers at which an order may be under way. */
export const recentProviders = (state: StoreState) =>
  Object.entries(state.fiatExchanges.checkouts)
    .filter(([, openedAt]) => Date.now() - openedAt < CHECKOUT_TIME)
    .map(([name]) => name)
