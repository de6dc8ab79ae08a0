// What the key network's SDK looks for while it loads: Node's Buffer, and WebCrypto, which phones lack.

import { cbc } from '@noble/ciphers/aes'
import { hmac } from '@noble/hashes/hmac'
import { sha256, sha512 } from '@noble/hashes/sha2'
import { Buffer } from 'buffer'

type Bytes = Uint8Array
type Algorithm = string | { name: string }

function expectAlgorithm(given: Algorithm | undefined, wanted: string) {
  const name = typeof given === 'string' ? given : given?.name
  if (name !== wanted) throw new Error(`WebCrypto on phones has no ${name}`)
}

const asBuffer = (bytes: Bytes) => new Uint8Array(bytes).buffer

/** As much of WebCrypto as opens a node's answer, which is a few dozen bytes long. */
const subtle = {
  async digest(algorithm: Algorithm, data: Bytes) {
    expectAlgorithm(algorithm, 'SHA-512')
    return asBuffer(sha512(data))
  },
  importKey: async (_format: 'raw', bytes: Bytes, algorithm: Algorithm) => ({ bytes, algorithm }),
  async sign(
    algorithm: Algorithm,
    key: { bytes: Bytes; algorithm: { hash?: Algorithm } },
    data: Bytes
  ) {
    expectAlgorithm(algorithm, 'HMAC')
    expectAlgorithm(key.algorithm.hash, 'SHA-256')
    return asBuffer(hmac(sha256, key.bytes, data))
  },
  async decrypt(algorithm: { name: string; iv: Bytes }, key: { bytes: Bytes }, data: Bytes) {
    expectAlgorithm(algorithm, 'AES-CBC')
    // Copies: a Buffer's `slice` shares its bytes, which the cipher doesn't expect.
    const copy = (bytes: Bytes) => new Uint8Array(bytes)
    return asBuffer(cbc(copy(key.bytes), copy(algorithm.iv)).decrypt(copy(data)))
  },
}

globalThis.Buffer ??= Buffer
if (!crypto.subtle) Object.assign(crypto, { subtle })
