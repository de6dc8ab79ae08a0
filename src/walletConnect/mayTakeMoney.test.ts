/*
 * Checks when `mayTakeMoney` warns of a request, with contracts on the chain that the test
 * services run. The first table builds a transaction, has `tryPayments` try it out and hands on
 * what moved. The second leaves that result out, and the third has no transaction, only a message
 * to sign.
 */
import { transact } from 'services/contracts/transact'
import { POOL, poolAbi } from 'services/earn/pools'
import { sunrise } from 'services/nfts/collections'
import { EXCHANGE, exchangeAbi } from 'services/swap/exchange'
import { tryPayments } from 'src/chain/tryOut'
import { mayTakeMoney } from 'src/walletConnect/mayTakeMoney'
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

/**
 * Known only once `beforeAll` has run, which is after `test.each` has read its rows. That is why
 * the rows hold functions that build their call, not the call itself.
 */
let owner: Address

beforeAll(async () => {
  const { services, wallet } = await startAppWithWallet()
  owner = wallet.address
  // Gives the owner a deposit and a reward before any row runs, for the withdrawals and the claim
  // to draw on.
  await control(services, '/pools/deposit', { address: owner, appId: 'orchard', amount: '80' })
  const reward = { abi: poolAbi, functionName: 'grant', args: [owner, 5000n] } as const
  await transact(services.chains[networkId], { from: owner, to: POOL, ...reward })
})

/**
 * Looks the function up by name in the merged `abi`, whichever contract `to` is. The cast to
 * `never` turns off the type check, so a wrong name or argument in a row shows only when the test
 * encodes it.
 */
const call = (to: string, functionName: string, ...args: unknown[]) => ({
  from: owner,
  to: to as Address,
  data: encodeFunctionData({ abi, functionName, args } as never),
})
/**
 * Pays 10,000 of the coin's smallest unit, the same amount that the swap and the deposit name in
 * their arguments.
 */
const withCoins = (transaction: object) => ({ ...transaction, value: 10_000n }) as never
const transfer = () => call(CUSD, 'transfer', THIEF, 1n)
const swap = () => withCoins(call(EXCHANGE, 'swap', zeroAddress, 10_000n, CUSD, 5000n))

// Unless `saysAll` settles it, a warning after a trial needs two things: nothing comes to the
// wallet, and the trial shows either no payment at all or one that leaves without a payee. Minting
// to the owner brings something in and passes; the same call for `THIEF` doesn't.
test.each<[boolean, string, () => ReturnType<typeof call>]>([
  [false, 'a payment', () => withCoins({ from: owner, to: THIEF })],
  [false, 'a swap', swap],
  [false, 'a deposit', () => withCoins(call(POOL, 'swapAndDeposit', zeroAddress, 10_000n, 5000n))],
  [false, 'a withdrawal', () => call(POOL, 'withdraw', 5000n)],
  [true, 'a withdrawal for somebody else', () => call(POOL, 'redeem', 5000n, THIEF)],
  [false, 'a claim', () => call(POOL, 'claim')],
  [false, 'minting', () => call(NFTS, 'mint', owner, '')],
  [true, 'minting for somebody else', () => call(NFTS, 'mint', THIEF, '')],
  [false, 'an approval for all collectibles', () => call(NFTS, 'setApprovalForAll', THIEF, true)],
  [false, 'the end of one', () => call(NFTS, 'setApprovalForAll', THIEF, false)],
  [true, 'a right that no token tells of', () => call(POOL, 'grant', THIEF, 1n)],
])('the warning is shown: %s, for %s that a node has tried out', async (isWarned, _, build) => {
  const transaction = build()
  const tried = await tryPayments(transaction, networkId)
  // `listed` can stay empty, as it counts only for requests without a transaction.
  expect(mayTakeMoney({ method: 'eth_sendTransaction' }, [], transaction, tried)).toBe(isWarned)
})

// The same transfer passes when it is sent and warns when it is only signed, because the method is
// looked at before the content. The swap, which passes above, warns here for want of a trial.
test.each<[boolean, string, string, () => ReturnType<typeof call>]>([
  [false, 'a transfer', 'eth_sendTransaction', transfer],
  [false, 'an approval', 'eth_sendTransaction', () => call(CUSD, 'approve', THIEF, 0n)],
  [true, 'any other call', 'eth_sendTransaction', swap],
  [true, 'what the dapp may send later', 'eth_signTransaction', transfer],
])('the warning is shown: %s, for %s that no node has tried out', (isWarned, _, method, build) => {
  expect(mayTakeMoney({ method }, [], build())).toBe(isWarned)
})

// The second message has 4 × 16 = 64 hexadecimal digits, so 32 bytes, the length of a hash. With
// nothing listed, the outcome rests on `isPermit` alone.
test.each([
  [false, 'a text', 'Welcome'],
  [true, 'the hash of a payment', `0x${'9f3c'.repeat(16)}`],
])('the warning is shown: %s, for %s that is signed', (isWarned, _, message) => {
  expect(mayTakeMoney({ method: 'personal_sign', params: [message, owner] }, [])).toBe(isWarned)
})
