/**
 * Derives the key with the browser's Web Crypto, which counts in bits: for a length of 64 bytes it
 * is asked for 512.
 */
export const pbkdf2Sha512: typeof import('./pbkdf2').pbkdf2Sha512 = async (
  password,
  salt,
  iterations,
  length
) => {
  const secret = password as Uint8Array<ArrayBuffer>
  const key = await crypto.subtle.importKey('raw', secret, 'PBKDF2', false, ['deriveBits'])
  return new Uint8Array(
    await crypto.subtle.deriveBits(
      { name: 'PBKDF2', hash: 'SHA-512', salt: salt as Uint8Array<ArrayBuffer>, iterations },
      key,
      length * 8
    )
  )
}
