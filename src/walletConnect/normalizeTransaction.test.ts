import { normalizeTransaction } from 'src/walletConnect/normalizeTransaction'
import { Network } from 'src/web3/networks'

const from = `0x${'a'.repeat(40)}`
const to = `0x${'b'.repeat(40)}`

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
  [{ from: 'me', gasPrice: 1, chainId: 1, type: '0x2' }, {}],
  // They would show a lower fee, or hand the account over to a contract.
  [{ _estimatedGasUse: 1, _l1Fee: 1, authorizationList: [{ address: to }] }, {}],
])('%j', (asked, taken) => {
  expect(normalizeTransaction({ to, ...asked }, Network.Ethereum, from)).toStrictEqual({
    from,
    to,
    ...taken,
  })
})

test('on Celo the wallet chooses the gas and what pays it', () => {
  const asked = { to, gas: 21000, feeCurrency: to }
  expect(normalizeTransaction(asked, Network.Celo, from)).toStrictEqual({ from, to })
})

test.each([undefined, { value: '1.5' }, { value: -1 }, { to: '0x12' }, { data: '0x123' }])(
  '%j is no transaction',
  (asked) => {
    expect(() => normalizeTransaction(asked, Network.Ethereum, from)).toThrow()
  }
)
