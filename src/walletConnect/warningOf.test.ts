/*
 * Checks which warning a dapp's request gets: none, mayPayOut or mayTakeMoney. Most transactions
 * are first tried out by tryRequest on a local chain, where beforeAll has given the wallet a
 * deposit in a pool and a collectible. The payments found then pass through paymentsOf and
 * withTokens into warningOf. Other tests leave the trial out, or sign a message instead. The last
 * test changes allowances and a contract's code on that chain, so whatever runs after it meets
 * those changes.
 */
import type { Chain } from 'services/chains/chain'
import { transact } from 'services/contracts/transact'
import { POOL, poolAbi, pools, shareOf } from 'services/earn/pools'
import { readPool } from 'services/earn/positions'
import { sunrise } from 'services/nfts/collections'
import { EXCHANGE, exchangeAbi } from 'services/swap/exchange'
import { publicClient } from 'src/chain/clients'
import { PERMIT2 } from 'src/chain/rightsOf'
import { formatShortenedAddress } from 'src/recipients/recipient'
import type { TokenInfo } from 'src/tokens/types'
import { paymentsOf, withTokens } from 'src/walletConnect/paymentsOf'
import { tryRequest } from 'src/walletConnect/tryRequest'
import type { Trial } from 'src/walletConnect/types'
import { warningOf } from 'src/walletConnect/warningOf'
import { NetworkId } from 'src/web3/networks'
import { control } from 'testing/control'
import { startAppWithWallet } from 'testing/startApp'
import { asTokenInfo, localToken, madeUpToken } from 'testing/tokens'
import {
  type Address,
  encodeFunctionData,
  erc20Abi,
  erc721Abi,
  maxUint256,
  parseAbi,
  zeroAddress,
} from 'viem'
import { readContract } from 'viem/actions'

const networkId = NetworkId['celo-alfajores']
const THIEF: Address = `0x${'7'.repeat(40)}`
const CUSD = localToken('cUSD').address as Address
const NFTS = sunrise.contractAddress as Address
const COIN = 10n ** 18n
const mintAbi = parseAbi(['function mint(address to, string base)'])
/** Every local wallet holds some, and no list names it. */
const UNLISTED: Address = '0xc0ffee0000000000000000000000000000c0ffee'
/** As the wallet has a token that occurs in a stranger's pool. */
const FROM_POOL = madeUpToken(formatShortenedAddress(UNLISTED), { address: UNLISTED })
/**
 * Lacks the token that stands for a share in the orchard pool. KNOWN is this list with that token
 * added, so a row can show what the missing name changes.
 */
const NAMELESS_SHARES = [localToken('CELO'), localToken('cUSD'), FROM_POOL].map(asTokenInfo)
const ORCHARD = pools.find(({ appId }) => appId === 'orchard')!
/**
 * Filled in beforeAll, because the share's price is read from the chain. It serves as a default
 * parameter, which is evaluated at the call and so after the filling.
 */
let KNOWN: TokenInfo[]
/**
 * ERC-20 and ERC-721 both have approve and transferFrom with the same argument types, hence the
 * same selectors, so it makes no difference which of the two entries is picked.
 */
const abi = [...exchangeAbi, ...poolAbi, ...erc20Abi, ...erc721Abi, ...mintAbi]

let celo: Chain
let owner: Address
/** Of a collectible that the owner has. */
let id: bigint

beforeAll(async () => {
  const { services, wallet } = await startAppWithWallet({ gates: { show_positions: false } })
  owner = wallet.address
  await control(services, '/pools/deposit', { address: owner, appId: 'orchard', amount: '80' })
  const reward = { abi: poolAbi, functionName: 'grant', args: [owner, 5000n] } as const
  celo = services.chains[networkId]
  await transact(celo, { from: owner, to: POOL, ...reward })
  // Read after the deposit and the grant, so that the price given to the share token is that of
  // the pool as the tests find it.
  const { price } = await readPool(celo, owner)
  const { symbol, address, priceUsd } = shareOf(ORCHARD, +price)
  const named = madeUpToken(symbol, { address, priceUsd: `${priceUsd}` })
  KNOWN = [...NAMELESS_SHARES, asTokenInfo(named)]
  const mint = { abi: mintAbi, functionName: 'mint', args: [owner, ''] } as const
  await transact(celo, { from: owner, to: NFTS, ...mint })
  // The count is taken as the id of the collectible just minted, so no other mint may come in
  // between.
  id = await readContract(publicClient.celo, { address: NFTS, abi, functionName: 'totalSupply' })
})

/**
 * Reads the owner when it is called, so it has to run inside a test: while the tables are being
 * built, the owner isn't set yet.
 */
const call = (to: string, functionName: string, ...args: unknown[]) => ({
  from: owner,
  to: to as Address,
  data: encodeFunctionData({ abi, functionName, args } as never),
})
const withCoins = (transaction: object, value = COIN) => ({ ...transaction, value }) as never
const transfer = () => call(CUSD, 'transfer', THIEF, 1n)
/**
 * Pays one coin, sent as the value and named as the amount, for half a cUSD. The table takes that
 * as a fair trade; a whole cUSD is more than was given and 0.01 is a crumb, and both bring
 * mayPayOut.
 */
const swap = (bought = COIN / 2n) =>
  withCoins(call(EXCHANGE, 'swap', zeroAddress, COIN, CUSD, bought))

/**
 * Without a trial, paymentsOf is given no payments and has just the transaction to go by.
 */
function warns(
  method: string,
  transaction: ReturnType<typeof call>,
  trial?: Trial,
  known = KNOWN,
  isListed = true
) {
  const payments = paymentsOf(transaction, trial?.payments)
  return warningOf({ method }, withTokens(payments, known), transaction, trial, isListed)
}

type Warning = ReturnType<typeof warningOf>

// Rows build their transaction late, since the owner and the id come from beforeAll. Several
// differ in one point: the same transfer of coins is a plain payment without data and mayTakeMoney
// with "0x01", and a right given to the zero address or set to false is one that ends. The owner
// already has a collectible, so NFTS reports a balance but no decimals, which isHolder takes as
// holding something. The sender of the "first one" is changed to somebody else, to have that case
// without the owner's holdings.
test.each<[Warning, string, () => ReturnType<typeof call>, TokenInfo[]?]>([
  [undefined, 'a payment', () => withCoins({ from: owner, to: THIEF })],
  [undefined, 'a payment in a token', transfer],
  ['mayTakeMoney', 'one in a token without a name', () => call(UNLISTED, 'transfer', THIEF, 1n)],
  [undefined, 'a swap', () => swap()],
  ['mayPayOut', 'one that gives more than it takes', () => swap(COIN)],
  ['mayPayOut', 'one that gives a crumb', () => swap(COIN / 100n)],
  [undefined, 'a withdrawal', () => call(POOL, 'withdraw', COIN)],
  ['mayPayOut', 'one of nameless shares', () => call(POOL, 'withdraw', 5000n), NAMELESS_SHARES],
  ['mayTakeMoney', 'a withdrawal for somebody else', () => call(POOL, 'redeem', 5000n, THIEF)],
  ['mayPayOut', 'money that comes for nothing', () => call(POOL, 'claim')],
  ['mayPayOut', 'a call of what holds something else', () => call(NFTS, 'mint', owner, '')],
  ['mayPayOut', 'minting a first one', () => ({ ...call(NFTS, 'mint', THIEF, ''), from: THIEF })],
  ['mayTakeMoney', 'minting for somebody else', () => call(NFTS, 'mint', THIEF, '')],
  ['mayTakeMoney', 'a collectible', () => call(NFTS, 'transferFrom', owner, THIEF, id)],
  ['mayTakeMoney', 'the right to one', () => call(NFTS, 'approve', THIEF, id)],
  [undefined, 'the end of that right', () => call(NFTS, 'approve', zeroAddress, id)],
  ['mayTakeMoney', 'the right to all', () => call(NFTS, 'setApprovalForAll', THIEF, true)],
  [undefined, 'the end of that right to all', () => call(NFTS, 'setApprovalForAll', THIEF, false)],
  ['mayTakeMoney', 'a right that no token tells of', () => call(POOL, 'grant', THIEF, 1n)],
  [
    'mayTakeMoney',
    'one that a crumb goes with',
    () => withCoins({ from: owner, to: THIEF, data: '0x01' }, 1n),
  ],
  ['mayTakeMoney', 'one with a price', () => withCoins({ from: owner, to: THIEF, data: '0x01' })],
])(
  'the warning is %s for %s that a node has tried out',
  async (warning, _, build, known = KNOWN) => {
    const transaction = build()
    const trial = await tryRequest(transaction, networkId)
    // tryRequest gives undefined on a failure, and warns would then judge without a trial. Rows
    // that expect mayTakeMoney could pass that way without having tested anything.
    expect(trial).toBeDefined()
    expect(warns('eth_sendTransaction', transaction, trial, known)).toBe(warning)
  }
)

// The table above has no warning for this very swap; the one difference here is that the dapp
// isn't listed.
test('a dapp that no list names may do more than trade fairly', async () => {
  const trial = await tryRequest(swap(), networkId)
  expect(warns('eth_sendTransaction', swap(), trial, KNOWN, false)).toBe('mayPayOut')
})

// Without a trial, the swap that passed above gets the strongest warning, while a plain token
// transfer still gets none. The same transfer does get one when it is merely signed, so the method
// counts too. For an allowance, a single unit is enough.
test.each<[Warning, string, string, () => ReturnType<typeof call>]>([
  [undefined, 'a transfer', 'eth_sendTransaction', transfer],
  [undefined, 'the end of a right', 'eth_sendTransaction', () => call(CUSD, 'approve', THIEF, 0n)],
  [
    'mayTakeMoney',
    'one for a crumb',
    'eth_sendTransaction',
    () => call(CUSD, 'approve', THIEF, 1n),
  ],
  ['mayTakeMoney', 'any other call', 'eth_sendTransaction', () => swap()],
  ['mayTakeMoney', 'what the dapp may send later', 'eth_signTransaction', transfer],
])('the warning is %s for %s that no node has tried out', (warning, _, method, build) => {
  expect(warns(method, build())).toBe(warning)
})

// The first hex message has 16 times 2 bytes, the 32 of a hash; the second has 52, so its length
// isn't that of a hash. Neither is text, as 0x9f can't begin a UTF-8 character.
test.each([
  [undefined, 'a text', 'Welcome'],
  ['mayTakeMoney', 'the hash of a payment', `0x${'9f3c'.repeat(16)}`],
  ['mayTakeMoney', 'other bytes that are no text', `0x${'9f3c'.repeat(26)}`],
])('the warning is %s for %s that is signed', (warning, _, message) => {
  expect(warningOf({ method: 'personal_sign', params: [message, owner] }, [])).toBe(warning)
})

/**
 * Unlike a trial, this sends a real transaction, and the allowance stays on the chain.
 */
const approve = (token: string, spender: Address, most: bigint) =>
  transact(celo, {
    ...{ from: owner, to: token as Address },
    ...{ abi: erc20Abi, functionName: 'approve', args: [spender, most] },
  } as never)
/**
 * The shape that rightsOfCalled gives. It puts the payee in lower case, so the comparison holds
 * only while EXCHANGE has no capitals.
 */
const right = (token: string, most: bigint) => ({
  ...{ token, amount: `${most}`, payee: EXCHANGE, isAllowance: true, isEarlier: true },
})

test('a trial lists all that the called contract may take, also of what has not moved', async () => {
  const [cUSD, cEUR, cREAL] = ['cUSD', 'cEUR', 'cREAL'].map((each) => localToken(each).address!)
  await approve(cUSD!, EXCHANGE, 7n * COIN)
  await approve(cEUR!, EXCHANGE, 8n * COIN)
  // Whatever is asked, Permit2 says that 9 may be taken until a day in the year 36812.
  const saysNine = '0x677ce66c50e28400005f5264ffffffffff60205260405ff3'
  await celo.write([['anvil_setCode', [PERMIT2, saysNine]]])
  // The token itself allows Permit2 the maximum, so the 9 expected below can come only from
  // Permit2's own answer.
  await approve(cREAL!, PERMIT2, maxUint256)
  // Sells one cUSD. That is less than the 7 allowed, so the right is listed beside the payment;
  // had the trial moved 7 or more, tryRequest would have left the right out. cEUR and cREAL don't
  // move at all, and their rights must still appear.
  const sale = call(EXCHANGE, 'swap', cUSD, COIN, zeroAddress, COIN / 2n)
  const { payments } = (await tryRequest(sale, networkId))!
  const rights = [right(cUSD!, 7n * COIN), right(cEUR!, 8n * COIN), right(cREAL!, 9n * COIN)]
  // The list also has the payments of the sale itself, so it is checked for containing the rights,
  // not for being equal to them.
  expect(payments).toEqual(expect.arrayContaining(rights))
})
