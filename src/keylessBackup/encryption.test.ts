/** @jest-environment node */
import { createCipheriv, createDecipheriv, createECDH, createHash, hkdfSync } from 'node:crypto'
import {
  decryptPassphrase,
  deriveKeyFromKeyShares,
  encryptPassphrase,
  getSecp256K1KeyPair,
  getWalletAddressFromPrivateKey,
  hashKeyshares,
  keyshareBytes,
} from 'src/keylessBackup/encryption'

// Written out once more: when one of these has to change, every user's backup is lost.
const SALT = '18bfeee0-8280-437c-a664-7fbd19fb6993'
const INFO = 'zentavo.keylessBackup.deriveKeyFromKeyShares'
const ORDER = BigInt('0xfffffffffffffffffffffffffffffffebaaedce6af48a03bbfd25e8cd0364141')

const hex = (text: string) => Buffer.from(text, 'hex')
const email = hex('a1'.repeat(32))
const phone = hex('0b'.repeat(16))
const phrase = 'legal winner thank year wave sausage worth useful legal winner thank yellow'

const hkdf = (material: Buffer, salt: Buffer | string, info: Buffer | string, length: number) =>
  Buffer.from(hkdfSync('sha256', material, salt, info, length))
const derived = (length: number, emailShare = email) =>
  hkdf(Buffer.concat([emailShare, hkdf(phone, SALT, INFO, 32)]), SALT, INFO, length)

function sealedByNode(vector = Buffer.alloc(12, 7)) {
  const cipher = createCipheriv('aes-256-gcm', derived(32), vector)
  const ciphertext = Buffer.concat([cipher.update(phrase), cipher.final()])
  return { vector, ciphertext, tag: cipher.getAuthTag() }
}
const written = (...fields: (Buffer | string)[]) =>
  fields.map((field) => (typeof field === 'string' ? field : field.toString('base64'))).join(':')

test('keys are derived by the HKDF of RFC 5869, from shares of at least 16 bytes', () => {
  const [salt, info] = [hex('000102030405060708090a0b0c'), hex('f0f1f2f3f4f5f6f7f8f9')]
  expect(hkdf(hex('0b'.repeat(22)), salt, info, 42).toString('hex')).toBe(
    '3cb25f25faacd57a90434f64d0362f2a2d2d0a90cf1a5a4c5db02d56ecc4c5bf34007208d5b887185865'
  )
  expect(Buffer.from(deriveKeyFromKeyShares(email, phone))).toEqual(derived(32))
  expect(Buffer.from(deriveKeyFromKeyShares(email, phone, 48))).toEqual(derived(48))
  const short = phone.subarray(1)
  expect(() => deriveKeyFromKeyShares(email, short)).toThrow('at least 16 bytes')
  expect(() => deriveKeyFromKeyShares(short, phone)).toThrow('at least 16 bytes')
})

test('the key pair is the one that Node makes, for points with an even and an odd y', () => {
  const prefixes = new Set<string>()
  for (let fill = 0; fill < 8; fill++) {
    const share = Buffer.alloc(32, fill)
    const key = (BigInt(`0x${derived(48, share).toString('hex')}`) % (ORDER - 1n)) + 1n
    const privateKey = key.toString(16).padStart(64, '0')
    const pair = createECDH('secp256k1')
    pair.setPrivateKey(privateKey, 'hex')
    const publicKey = pair.getPublicKey('hex', 'compressed')
    prefixes.add(publicKey.slice(0, 2))
    expect(getSecp256K1KeyPair(share, phone)).toEqual({
      privateKey: `0x${privateKey}`,
      publicKey: `0x${publicKey}`,
    })
  }
  expect(prefixes.size).toBe(2)
  expect(getWalletAddressFromPrivateKey(`0x${'1'.padStart(64, '0')}`)).toBe(
    '0x7e5f4552091a69125d5dfcb7b8c2659029395bdf'
  )
})

test.each([phrase, `${phrase} ${phrase}`, 'ábaco abdomen 的 一'])('Node opens %s', (text) => {
  const encrypted = encryptPassphrase(email, phone, text)
  expect(encrypted).toMatch(/^[\w+/]{16}:[\w+/]+=*:[\w+/]{22}==$/)
  expect(encryptPassphrase(email, phone, text)).not.toBe(encrypted)
  const [vector, ciphertext, tag] = encrypted.split(':').map((each) => Buffer.from(each, 'base64'))
  const cipher = createDecipheriv('aes-256-gcm', derived(32), vector!).setAuthTag(tag!)
  expect(Buffer.concat([cipher.update(ciphertext!), cipher.final()]).toString()).toBe(text)
  expect(decryptPassphrase(email, phone, encrypted)).toBe(text)
})

describe('of what Node has sealed', () => {
  const { vector, ciphertext, tag } = sealedByNode()
  const flipped = (bytes: Buffer) => Buffer.from([bytes[0]! ^ 1, ...bytes.subarray(1)])

  test.each([
    ['a tag in Base64', written(vector, ciphertext, tag)],
    ['a tag in decimals', written(vector, ciphertext, tag.join(','))],
    ['a further field', written(vector, ciphertext, tag, 'later')],
  ])('%s is read, with the right shares alone', (_, text) => {
    expect(decryptPassphrase(email, phone, text)).toBe(phrase)
    expect(() => decryptPassphrase(phone, email, text)).toThrow()
  })

  test.each([
    ['a changed vector', written(flipped(vector), ciphertext, tag)],
    ['a changed ciphertext', written(vector, flipped(ciphertext), tag)],
    ['a changed tag', written(vector, ciphertext, flipped(tag))],
    ['a vector of 16 bytes', written(...Object.values(sealedByNode(Buffer.alloc(16))))],
    // The next two are the same bytes as the good text, cut in other places.
    [
      'a tag of 12 bytes',
      written(vector, Buffer.concat([ciphertext, tag.subarray(0, 4)]), tag.subarray(4)),
    ],
    ['no tag', written(vector, Buffer.concat([ciphertext, tag]))],
    [
      'a decimal above 255',
      written(vector, ciphertext, [tag[0]! + 256, ...tag.subarray(1)].join()),
    ],
    ['a field that is no Base64', written(vector, `!${ciphertext.toString('base64')}`, tag)],
  ])('%s is refused', (_, text) => {
    expect(() => decryptPassphrase(email, phone, text)).toThrow()
  })
})

test.each(['00ffAb', 'abc', '0xabcd', 'abcdzz12', 'abcz', ''])(
  'the share "%s" is read as Node reads hex',
  (text) => expect([...keyshareBytes(text)]).toEqual([...hex(text)])
)

test('each share is hashed under its own label', () => {
  const sha256 = (text: string) => createHash('sha256').update(text).digest('hex')
  expect(hashKeyshares('ee', 'ff')).toEqual({
    hashedKeyshareEmail: sha256('KEYLESS_EMAIL_KEY_SHARE_ee'),
    hashedKeysharePhone: sha256('KEYLESS_PHONE_KEY_SHARE_ff'),
  })
})
