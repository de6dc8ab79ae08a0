import { refusalOf } from 'src/walletConnect/schemas'
import { CELO } from 'testing/dapp'
import { keccak256, numberToHex } from 'viem'

const POLYGON = 'eip155:80002'

test.each([
  ["a token from Polygon's bridge, there", numberToHex(80002, { size: 32 }), POLYGON, undefined],
  ['the same elsewhere', numberToHex(80002, { size: 32 }), CELO, 'Invalid params'],
  ['a contract whose salt is a hash', keccak256('0x01'), CELO, undefined],
  ['a contract whose salt is nothing', numberToHex(0, { size: 32 }), CELO, undefined],
])('typed data for %s', (_, salt, chainId, refusal) => {
  const data = { domain: { salt }, types: {}, primaryType: 'EIP712Domain', message: {} }
  const request = { method: 'eth_signTypedData_v4', params: ['', JSON.stringify(data)] }
  const incoming = { kind: 'request', id: 1, topic: '', waiting: 0 } as const
  expect(refusalOf({ ...incoming, params: { chainId, request } })?.message).toBe(refusal)
})
