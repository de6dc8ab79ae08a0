/** How long an account stays unlocked, in seconds. */
export const UNLOCK_DURATION = 600

/** Where the keys of all recovery phrases lie that don't have 24 words. */
export const ETHEREUM_DERIVATION_PATH = "m/44'/60'/0'"

/** Where the keys of 24-word phrases lie. Accounts are derived again from their phrase, so it never changes. */
export const CELO_DERIVATION_PATH = "m/44'/52752'/0'"

/** What the names of the keychain's keys begin with; the time of creation and the address follow. */
export const ACCOUNT_STORAGE_KEY_PREFIX = 'account--'
