import { isEscrowAddress } from 'src/jumpstart/config'

const address = `0x${'aB'.repeat(20)}`

test.each<[unknown, boolean]>([
  [{ contractAddress: address.toLowerCase() }, true],
  [{ contractAddress: '0x', retiredContractAddresses: ['0x', address] }, true],
  [{ contractAddress: '0x' }, false],
  [{ contractAddress: 7, retiredContractAddresses: { 0: address } }, false],
  [{ retiredContractAddresses: [null, 7, address] }, true],
  [null, false],
])('of the escrows in %j the address is one: %s', (configured, isOne) => {
  expect(isEscrowAddress(configured as never, address)).toBe(isOne)
  expect(isEscrowAddress(configured as never, undefined)).toBe(false)
})
