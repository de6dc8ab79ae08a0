/*
 * Feeds `normalizeTransaction` the spellings that dapps use, and checks what it takes over, what
 * it drops and what it refuses. The last table turns to `paymentOf`, and checks which requests
 * count as the same payment.
 */
import { normalizeTransaction } from 'src/walletConnect/normalizeTransaction'
import { paymentOf } from 'src/walletConnect/questions'

const from = `0x${'a'.repeat(40)}`
const to = `0x${'b'.repeat(40)}`
/**
 * The mix of upper and lower case is its checksum. The addresses above have lower-case letters
 * only, and so carry none.
 */
const checksummed = '0xd8dA6BF26964aF9D7eEd9e03E53415D37aA96045'

const CELO = 'eip155:44787'
/**
 * In hexadecimal this chain is 0xaa36a7, as one of the rows below gives it.
 */
const ETHEREUM = 'eip155:11155111'

// Hexadecimal, decimal and plain numbers end as the same bigint: '0x10' and 16 give 16n, and
// '0x5208' gives 21000n. A nonce of zero vanishes, `gas` wins over `gasLimit`, and the dapp's own
// `from` yields to the argument.
test.each([
  [
    { value: '0x10', gas: '21000', nonce: 3 },
    { value: 16n, gas: 21000n, nonce: 3 },
  ],
  [
    { value: 16, gasLimit: '0x5208', nonce: '0x0' },
    { value: 16n, gas: 21000n },
  ],
  [
    { value: null, gas: 1, gasLimit: 2, input: '0x12' },
    { gas: 1n, data: '0x12' },
  ],
  [{ value: '0x', gas: '0x' }, {}],
  [{ data: '0x', input: '0x12' }, { data: '0x12' }],
  [{ data: '0xab', input: '0xAB' }, { data: '0xab' }],
  [{ from: 'me', gasPrice: 1, chainId: '0xaa36a7', type: '0x2' }, {}],
  [{ to: to.toUpperCase(), data: '0XAB' }, { data: '0xab' }],
  [{ to: checksummed }, { to: checksummed }],
  // They would show a lower fee, or hand the account over to a contract.
  [{ _estimatedGasUse: 1, _l1Fee: 1, authorizationList: [{ address: to }] }, {}],
])('%j', (asked, taken) => {
  // A row's `to` replaces the default on both sides. The strict comparison also fails on a key
  // that is there but undefined.
  expect(normalizeTransaction({ to, ...asked }, ETHEREUM, from)).toStrictEqual({
    from,
    to,
    ...taken,
  })
})

test('on Celo the wallet chooses the gas and what pays it', () => {
  const asked = { to, gas: 21000, feeCurrency: to }
  expect(normalizeTransaction(asked, CELO, from)).toStrictEqual({ from, to })
})

// `chainId: 1` is readable but isn't the request's chain, while the CAIP-2 form isn't readable as
// a number. Changing one letter's case breaks the checksum.
test.each([
  undefined,
  { value: '1.5' },
  { value: 0.5 },
  { value: -1 },
  { value: [1] },
  { value: true },
  { gas: 0.5 },
  { to: '0x12' },
  { to: 5 },
  { to: checksummed.replace('dA', 'da') },
  { data: '0x123' },
  { data: '0x12', input: '0x34' },
  { data: { type: 'Buffer', data: [1] } },
  { chainId: 1 },
  { chainId: 'eip155:11155111' },
])('%j is no transaction', (asked) => {
  expect(() => normalizeTransaction(asked, ETHEREUM, from)).toThrow()
})

test.each([
  [{ data: '0x', input: '0x12' }, { data: '0x12' }, true],
  [{ data: '', input: '0x12' }, { data: '', input: '0x34' }, false],
])('%j is the same payment as %j: %s', (one, other, areSame) => {
  // Both requests get the same id, topic and chain, so only the transaction's fields can set them
  // apart.
  const [first, second] = [one, other].map((asked) => {
    const request = { method: 'eth_sendTransaction', params: [{ to, ...asked }] }
    return paymentOf({ id: 1, topic: 't', params: { chainId: CELO, request } })
  })
  expect(first === second).toBe(areSame)
})
