import type { Pbkdf2 } from 'react-native-quick-crypto/lib/typescript/specs/pbkdf2.nitro'

/** Kept for as long as the app runs: its work on another thread outlasts the call, and a collection doesn't see that. */
let native: Pbkdf2 | undefined

/** Key stretching by PBKDF2 with HMAC-SHA512, in native code: plain JavaScript takes seconds on a phone. */
export async function pbkdf2Sha512(
  password: Uint8Array,
  salt: Uint8Array,
  iterations: number,
  length: number
): Promise<Uint8Array> {
  // Without the package's JavaScript, which would bring all of Node's crypto and streams.
  const { NitroModules } = await import('react-native-nitro-modules')
  native ??= NitroModules.createHybridObject<Pbkdf2>('Pbkdf2')
  return new Uint8Array(
    await native.pbkdf2(bufferOf(password), bufferOf(salt), iterations, length, 'sha512')
  )
}

/** Native code gets a whole buffer, of which these bytes may be a part. */
const bufferOf = (bytes: Uint8Array) => new Uint8Array(bytes).buffer
