/** The keychain's item with the backup's key, encrypted under the password. */
export const KEYLESS_BACKUP_STORAGE_KEY = 'secp256k1PrivateKey'
