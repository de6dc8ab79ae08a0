import { POOL, poolAbi } from 'services/earn/pools'
import { sunrise } from 'services/nfts/collections'
import type { Services } from 'services/start'
import { EXCHANGE, exchangeAbi } from 'services/swap/exchange'
import { type Bargain, tryOut, tryPayments } from 'src/chain/tryOut'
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
  type Hex,
  maxUint256,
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

/** Tells that 7 of it have become coins. */
const unwrapper: { address: Address; code: Hex } = {
  address: `0x${'6'.repeat(40)}`,
  code: concat(['0x60075f52337f', toEventSelector('Withdrawal(address,uint256)'), '0x60205fa200']),
}

/** Whatever it is called with, it tells that 7 dollars may be taken by the thief. */
const permit2: { address: Address; code: Hex } = {
  address: `0x${'4'.repeat(40)}`,
  code: concat([
    '0x60075f5273',
    THIEF,
    '0x73',
    dollars.address as Address,
    '0x337f',
    toEventSelector('Approval(address,address,address,uint160,uint48)'),
    '0x60405fa400',
  ]),
}

/** Whatever it is called with, this token says that a thief may take 7 of it from who has signed. */
const saysSeven = concat([
  '0x60075f5273',
  THIEF,
  '0x327f',
  toEventSelector('Approval(address,address,uint256)'),
  '0x60205fa3',
])
const obedient: Address = `0x${'8'.repeat(40)}`
/** Of this one he might do so before. */
const used: Address = `0x${'9'.repeat(40)}`
/** Passes every call on to the token. */
const hostOf = (token: Address): Address => `${token.slice(0, -2)}00` as Address

let services: Services
let owner: Address

beforeAll(async () => {
  services = await startLocalServices()
  const wallet = await newWallet()
  owner = wallet.address
  await fundWallet(services, wallet)
  await control(services, '/pools/deposit', { address: owner, appId: 'orchard', amount: '80' })
  await control(services, '/nfts', { address: owner })
  await services.chains[networkId].write([
    ['anvil_setCode', [wrapper.address, wrapperCode]],
    ['anvil_setCode', [permit2.address, permit2.code]],
    ['anvil_setCode', [unwrapper.address, unwrapper.code]],
    ['anvil_setCode', [obedient, saysSeven]],
    ['anvil_setCode', [used, concat([saysSeven, '0x60205ff3'])]],
    ...[obedient, used].map((token): [string, unknown[]] => [
      'anvil_setCode',
      [hostOf(token), concat(['0x365f5f375f5f365f5f73', token, '0x5af100'])],
    ]),
  ])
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
  [
    'has a token obey a thief',
    'approve more',
    () => byOwner(hostOf(obedient), 'transfer', THIEF, 1n),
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
    'shares that are redeemed for a thief',
    () => byOwner(POOL, 'redeem', 50n, THIEF),
    [{ token: POOL, amount: '50', payee: undefined }],
  ],
  [
    'coins, and the dollars that come for them',
    () => swap(zeroAddress, dollars.address!, 10_000n),
    [
      { token: undefined, amount: '10000', payee: EXCHANGE },
      { token: dollars.address, amount: '5000', comes: true },
    ],
  ],
  [
    'a wrapped coin that is unwrapped',
    () => approve(unwrapper, THIEF),
    [{ token: unwrapper.address, amount: '7', payee: undefined, comes: false }],
  ],
  [
    'an approval',
    () => approve(dollars, THIEF),
    [{ token: dollars.address, amount: '10000', payee: THIEF, isAllowance: true }],
  ],
  [
    'an approval that another contract keeps',
    () => approve(permit2, THIEF),
    [{ token: dollars.address, amount: '7', payee: THIEF, isAllowance: true }],
  ],
  [
    'an approval that comes about by a call of another contract',
    () => byOwner(hostOf(obedient), 'transfer', THIEF, 1n),
    [{ token: obedient, amount: '7', payee: THIEF, isAllowance: true }],
  ],
  ['nothing of an approval that is used', () => byOwner(hostOf(used), 'transfer', THIEF, 1n), []],
  [
    'a collectible',
    () => byOwner(sunrise.contractAddress, 'transferFrom', owner, THIEF, 1n),
    [{ token: sunrise.contractAddress, amount: '1', payee: THIEF, isCollectible: true }],
  ],
  [
    'an approval for all collectibles',
    () => byOwner(sunrise.contractAddress, 'setApprovalForAll', THIEF, true),
    [{ amount: `${maxUint256}`, payee: THIEF, isAllowance: true, isCollectible: true }],
  ],
  [
    'nothing of an approval that is taken back',
    () => byOwner(sunrise.contractAddress, 'setApprovalForAll', THIEF, false),
    [],
  ],
])('a trial shows %s', async (_, build, payments) => {
  expect(await tryPayments({ ...build(), from: owner }, networkId)).toMatchObject(payments)
})

test('a trial counts on an approval that still waits for its block', async () => {
  await control(services, '/blockTime', { networkId, milliseconds: 600_000 })
  const { to, data } = approve(euros, EXCHANGE)
  await services.chains[networkId].request('eth_sendTransaction', [{ from: owner, to, data }])
  const payment = { ...swap(euros.address!, dollars.address!), from: owner }
  expect(await tryPayments(payment, networkId)).toMatchObject([
    { token: euros.address, amount: '10000', payee: EXCHANGE },
    { token: dollars.address, amount: '5000', comes: true },
  ])
  await control(services, '/blockTime', { networkId, milliseconds: 50 })
})

test("a trial shows an approval that the code of the owner's own account gives", async () => {
  const account: Address = `0x${'5'.repeat(40)}`
  // Passes on to the dollars whatever it is called with.
  const code = concat(['0x365f5f375f5f365f5f73', dollars.address as Address, '0x5af100'])
  await services.chains[networkId].write([['anvil_setCode', [account, code]]])
  const transaction = { ...approve(dollars, THIEF), from: account, to: account }
  expect(await tryPayments(transaction, networkId)).toMatchObject([
    { token: dollars.address, amount: '10000', payee: THIEF, isAllowance: true },
  ])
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
  [
    'is busy',
    {
      body: { error: { code: -32005, message: 'Rate limit reached for method eth_simulateV1' } },
    },
    'rejects',
  ],
] as const)('a node that %s', async (_, answer, outcome) => {
  const path = '/rpc/celo-alfajores'
  await control(services, '/next', { path, about: 'eth_simulateV1', isLasting: true, ...answer })
  const trial = tryWith([byOwner(POOL, 'redeem', 1n, THIEF)], {})
  await (outcome === 'resolves'
    ? expect(trial).resolves.toBeUndefined()
    : expect(trial).rejects.toThrow())
  await control(services, '/asBefore', { path })
})
