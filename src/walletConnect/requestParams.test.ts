import { messageBytes, readableMessage, signedParam } from 'src/walletConnect/requestParams'

const signer = `0x${'a'.repeat(40)}`
const message = '0x48656c6c6f'

test.each([
  ['personal_sign', [message, signer], message],
  ['personal_sign', [signer, message], message],
  ['personal_sign', [signer, signer.toUpperCase()], signer],
  ['eth_sign', [signer, message], message],
  ['eth_sign', [message, signer], message],
  ['eth_signTypedData_v4', [signer, '{}'], '{}'],
])('%s of %j signs %s', (method, params, signed) => {
  expect(signedParam({ method, params })).toBe(signed)
})

test.each([
  [message, 'Hello', message],
  ['Hello', 'Hello', message],
  ['123456', '123456', '0x313233343536'],
  ['0x123', '0x123', '0x3078313233'],
  ['0x4772c3bcc39f650a', 'Grüße\n', '0x4772c3bcc39f650a'],
  // Hashes and other bytes that only look like a text, or like none.
  ['0x123456', '0x123456', '0x123456'],
  ['0xdeadbeef', '0xdeadbeef', '0xdeadbeef'],
  ['0x', '', '0x'],
])('the message %j is read as %j and signed as %s', (given, text, bytes) => {
  expect(readableMessage(given)).toBe(text)
  expect(`0x${Buffer.from(messageBytes(given)).toString('hex')}`).toBe(bytes)
})
