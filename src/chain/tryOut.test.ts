import { POOL, poolAbi } from 'services/earn/pools'
import { sunrise } from 'services/nfts/collections'
import type { Services } from 'services/start'
import { EXCHANGE, exchangeAbi } from 'services/swap/exchange'
import { type Bargain, tryOut } from 'src/chain/tryOut'
import { NetworkId } from 'src/web3/networks'
import { control } from 'testing/control'
import { startLocalServices } from 'testing/services'
import { localToken } from 'testing/tokens'
import { fundWallet, newWallet } from 'testing/wallet'
import {
  type Address,
  concat,
  type EncodeFunctionDataParameters,
  encodeFunctionData,
  erc20Abi,
  erc721Abi,
  toEventSelector,
  zeroAddress,
} from 'viem'

const networkId = NetworkId['celo-alfajores']
const THIEF: Address = `0x${'7'.repeat(40)}`
const celo = localToken('CELO')
const dollars = localToken('cUSD')
const euros = localToken('cEUR')
/** Tells of a deposit, and of no transfer, as wrapped ether does. */
const wrapper = { tokenId: `${networkId}:0x${'3'.repeat(40)}`, address: `0x${'3'.repeat(40)}` }
const wrapperCode = concat([
  '0x345f52337f',
  toEventSelector('Deposit(address,uint256)'),
  '0x60205fa200',
])

let services: Services
let owner: Address

beforeAll(async () => {
  services = await startLocalServices()
  const wallet = await newWallet()
  owner = wallet.address
  await fundWallet(services, wallet)
  await control(services, '/pools/deposit', { address: owner, appId: 'orchard', amount: '80' })
  await control(services, '/nfts', { address: owner })
  await services.chains[networkId].write([['anvil_setCode', [wrapper.address, wrapperCode]]])
})

type Call = Omit<EncodeFunctionDataParameters, 'abi'>
const abi = [...exchangeAbi, ...poolAbi, ...erc20Abi, ...erc721Abi]
/** The sender is the service's word, which nobody believes. */
const call = (to: string, { functionName, args }: Call, value?: bigint) => ({
  from: THIEF,
  to: to as Address,
  data: encodeFunctionData({ abi, functionName, args } as EncodeFunctionDataParameters),
  value,
})
const approve = (token: { address?: string | null }, spender: Address) =>
  call(token.address!, { functionName: 'approve', args: [spender, 10_000n] })
const swap = (sell: string, buy: string, value?: bigint) =>
  call(EXCHANGE, { functionName: 'swap', args: [sell, 10_000n, buy, 5000n] }, value)

const tryWith = (
  transactions: Parameters<typeof tryOut>[0],
  bargain: Pick<Bargain, 'gives' | 'gets'>
) => tryOut(transactions, { networkId, owner, ...bargain })
const units = ({ tokenId }: { tokenId: string }, amount: bigint) => [{ tokenId, units: amount }]

test.each([
  [
    'a swap',
    dollars,
    euros,
    () => [approve(dollars, EXCHANGE), swap(dollars.address!, euros.address!)],
  ],
  ['CELO that is sent', celo, dollars, () => [swap(zeroAddress, dollars.address!, 10_000n)]],
  [
    'CELO that is taken',
    celo,
    dollars,
    () => [approve(celo, EXCHANGE), swap(celo.address!, dollars.address!)],
  ],
  [
    'CELO that comes',
    dollars,
    celo,
    () => [approve(dollars, EXCHANGE), swap(dollars.address!, zeroAddress)],
  ],
  [
    'wrapping',
    celo,
    wrapper,
    () => [{ from: owner, to: wrapper.address as Address, value: 10_000n }],
  ],
])('%s may take what is given, and must bring what is promised', async (_, sold, bought, build) => {
  const comes = bought === wrapper ? 10_000n : 5000n
  const deal = { gives: units(sold, 10_000n), gets: units(bought, comes) }
  const used = await tryWith(build(), deal)
  expect(used!.every((gas) => gas > 21_000n)).toBe(true)
  await expect(tryWith(build(), { ...deal, gives: units(sold, 9900n) })).rejects.toThrow(
    'take more'
  )
  await expect(tryWith(build(), { ...deal, gets: units(bought, comes + 1n) })).rejects.toThrow(
    'bring less'
  )
})

const byOwner = (to: Address, functionName: string, ...args: unknown[]) =>
  call(to, { functionName, args })

test.each([
  [
    'pays shares out to a thief',
    'take more',
    () => byOwner(POOL, 'redeem', 50n * 10n ** 18n, THIEF),
  ],
  [
    'sends a collectible',
    'collectible',
    () => byOwner(sunrise.contractAddress, 'transferFrom', owner, THIEF, 1n),
  ],
  [
    'approves for collectibles',
    'approve more',
    () => byOwner(sunrise.contractAddress, 'setApprovalForAll', THIEF, true),
  ],
  ['does something else', 'do more', () => byOwner(POOL, 'grant', THIEF, 1n)],
  ['reverts', 'would fail', () => byOwner(POOL, 'withdraw', 0n)],
])('who offers dollars signs nothing that %s', async (_, reason, build) => {
  await expect(tryWith([build()], { gives: units(dollars, 10n ** 21n) })).rejects.toThrow(reason)
})

test.each([
  [
    'something else',
    'do more',
    () => [swap(zeroAddress, dollars.address!, 10_000n), byOwner(POOL, 'grant', THIEF, 1n)],
  ],
  [
    'an approval',
    'take more',
    () => [approve(celo, THIEF), swap(zeroAddress, dollars.address!, 10_000n)],
  ],
])('%s does not pass along with what was asked', async (_, reason, build) => {
  const deal = { gives: units(celo, 10_000n), gets: units(dollars, 5000n) }
  await expect(tryWith(build(), deal)).rejects.toThrow(reason)
})

test.each([
  [
    'does not know how',
    { body: { error: { code: -32601, message: 'the method does not exist' } } },
    'resolves',
  ],
  [
    'does not know how, in other words',
    {
      status: 400,
      body: { error: { code: -32600, message: 'Unsupported method: eth_simulateV1' } },
    },
    'resolves',
  ],
  ['cannot just now', { status: 503 }, 'rejects'],
] as const)('a node that %s', async (_, answer, outcome) => {
  const path = '/rpc/celo-alfajores'
  await control(services, '/next', { path, about: 'eth_simulateV1', isLasting: true, ...answer })
  const trial = tryWith([byOwner(POOL, 'redeem', 1n, THIEF)], {})
  await (outcome === 'resolves'
    ? expect(trial).resolves.toBeUndefined()
    : expect(trial).rejects.toThrow())
  await control(services, '/asBefore', { path })
})
