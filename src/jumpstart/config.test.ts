import { ESCROW } from 'services/api/claimLinks'
import { getEscrow, isEscrowAddress } from 'src/jumpstart/config'
import * as statsig from 'src/statsig'
import { NetworkId } from 'src/web3/networks'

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

test.each([
  [ESCROW.toUpperCase(), true],
  [address, false],
  [undefined, false],
])(
  'of the escrow %s that the remote configuration names links are made: %s',
  (contractAddress, isOurs) => {
    const networkId = NetworkId['celo-alfajores']
    const jumpstartContracts = { [networkId]: { contractAddress } }
    jest.spyOn(statsig, 'getDynamicConfigParams').mockReturnValue({ jumpstartContracts })
    expect(!!getEscrow(networkId)).toBe(isOurs)
  }
)
