export const TAG = 'FiatConnectSaga'

/** In ms: a spinner stays until the next screen has covered it. */
export const SCREEN_CHANGE_TIME = 500

/**
 * A transfer to oneself, which is all that can be estimated before the provider has named its address,
 * takes up to about this much less gas than one to an address that holds nothing yet.
 */
export const TRANSFER_GAS_MARGIN = 25_000
