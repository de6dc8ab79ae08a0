/** Key stretching by PBKDF2 with HMAC-SHA512, in native code: plain JavaScript takes seconds on a phone. */
export async function pbkdf2Sha512(
  password: Uint8Array,
  salt: Uint8Array,
  iterations: number,
  length: number
): Promise<Uint8Array> {
  const { pbkdf2 } = await import('react-native-quick-crypto')
  return new Promise((resolve, reject) => {
    pbkdf2(password, salt, iterations, length, 'sha512', (error, key) =>
      key ? resolve(new Uint8Array(key)) : reject(error)
    )
  })
}
