import { transact } from 'services/contracts/transact'
import { POOL, poolAbi } from 'services/earn/pools'
import { sunrise } from 'services/nfts/collections'
import { EXCHANGE, exchangeAbi } from 'services/swap/exchange'
import { tryRequest } from 'src/walletConnect/tryRequest'
import { warningOf } from 'src/walletConnect/warningOf'
import { NetworkId } from 'src/web3/networks'
import { control } from 'testing/control'
import { startAppWithWallet } from 'testing/startApp'
import { localToken } from 'testing/tokens'
import { type Address, encodeFunctionData, erc20Abi, erc721Abi, parseAbi, zeroAddress } from 'viem'

const networkId = NetworkId['celo-alfajores']
const THIEF: Address = `0x${'7'.repeat(40)}`
const CUSD = localToken('cUSD').address as Address
const NFTS = sunrise.contractAddress as Address
const mintAbi = parseAbi(['function mint(address to, string base)'])
const abi = [...exchangeAbi, ...poolAbi, ...erc20Abi, ...erc721Abi, ...mintAbi]

let owner: Address

beforeAll(async () => {
  const { services, wallet } = await startAppWithWallet()
  owner = wallet.address
  await control(services, '/pools/deposit', { address: owner, appId: 'orchard', amount: '80' })
  const reward = { abi: poolAbi, functionName: 'grant', args: [owner, 5000n] } as const
  await transact(services.chains[networkId], { from: owner, to: POOL, ...reward })
})

const call = (to: string, functionName: string, ...args: unknown[]) => ({
  from: owner,
  to: to as Address,
  data: encodeFunctionData({ abi, functionName, args } as never),
})
const withCoins = (transaction: object) => ({ ...transaction, value: 10_000n }) as never
const transfer = () => call(CUSD, 'transfer', THIEF, 1n)
const swap = () => withCoins(call(EXCHANGE, 'swap', zeroAddress, 10_000n, CUSD, 5000n))

type Warning = ReturnType<typeof warningOf>

test.each<[Warning, string, () => ReturnType<typeof call>]>([
  [undefined, 'a payment', () => withCoins({ from: owner, to: THIEF })],
  [undefined, 'a swap', swap],
  ['mayPayOut', 'a withdrawal', () => call(POOL, 'withdraw', 5000n)],
  ['mayTakeMoney', 'a withdrawal for somebody else', () => call(POOL, 'redeem', 5000n, THIEF)],
  ['mayPayOut', 'a claim where the owner has something', () => call(POOL, 'claim')],
  [undefined, 'minting', () => call(NFTS, 'mint', owner, '')],
  ['mayTakeMoney', 'minting for somebody else', () => call(NFTS, 'mint', THIEF, '')],
  [
    undefined,
    'an approval for all collectibles',
    () => call(NFTS, 'setApprovalForAll', THIEF, true),
  ],
  [undefined, 'the end of one', () => call(NFTS, 'setApprovalForAll', THIEF, false)],
  ['mayTakeMoney', 'a right that no token tells of', () => call(POOL, 'grant', THIEF, 1n)],
])('the warning is %s for %s that a node has tried out', async (warning, _, build) => {
  const transaction = build()
  const trial = await tryRequest(transaction, networkId)
  expect(trial).toBeDefined()
  expect(warningOf({ method: 'eth_sendTransaction' }, [], transaction, trial)).toBe(warning)
})

test.each<[Warning, string, string, () => ReturnType<typeof call>]>([
  [undefined, 'a transfer', 'eth_sendTransaction', transfer],
  [undefined, 'an approval', 'eth_sendTransaction', () => call(CUSD, 'approve', THIEF, 0n)],
  ['mayTakeMoney', 'any other call', 'eth_sendTransaction', swap],
  ['mayTakeMoney', 'what the dapp may send later', 'eth_signTransaction', transfer],
])('the warning is %s for %s that no node has tried out', (warning, _, method, build) => {
  expect(warningOf({ method }, [], build())).toBe(warning)
})

test.each([
  [undefined, 'a text', 'Welcome'],
  ['mayTakeMoney', 'the hash of a payment', `0x${'9f3c'.repeat(16)}`],
])('the warning is %s for %s that is signed', (warning, _, message) => {
  expect(warningOf({ method: 'personal_sign', params: [message, owner] }, [])).toBe(warning)
})
