/** An account whose key is an item of the keychain. */
export interface KeychainAccount {
  /** In lower case, with "0x". */
  address: string
  /** Part of the item's name. */
  createdAt: Date
  /** The key's item is missing: the next unlock makes it anew from the stored recovery phrase. */
  importFromMnemonic?: boolean
}

export enum UnlockResult {
  SUCCESS,
  FAILURE,
  /** The user left the PIN screen. */
  CANCELED,
}
