import { checkTaken } from 'src/chain/checkTaken'
import { localToken } from 'testing/tokens'
import { type Address, encodeFunctionData, erc20Abi, type Hex, maxUint256, parseAbi } from 'viem'

const WALLET: Address = `0x${'1'.repeat(40)}`
const POOL: Address = `0x${'2'.repeat(40)}`
const [celo, dollars] = [localToken('CELO'), localToken('cUSD')]

const step = (to: Address, data: Hex = '0x12345678', value?: bigint) => ({
  from: WALLET,
  to,
  data,
  value,
})
const call = (functionName: 'approve' | 'transfer', amount: bigint, token = dollars) =>
  step(
    token.address as Address,
    encodeFunctionData({ abi: erc20Abi, functionName, args: [POOL, amount] })
  )
const comment = encodeFunctionData({
  abi: parseAbi(['function transferWithComment(address, uint256, string)']),
  args: [POOL, 1n, 'Thanks'],
})
const allow = encodeFunctionData({
  abi: parseAbi(['function setApprovalForAll(address, bool)']),
  args: [POOL, true],
})

test.each([
  ['an approval', dollars, [call('approve', 100n), step(POOL)]],
  ['what is sent', celo, [step(POOL, undefined, 100n)]],
  ['both together', celo, [call('approve', 60n, celo), step(POOL, undefined, 40n)]],
])('%s may reach what was entered', (_, token, transactions) => {
  expect(() => checkTaken(transactions, 100n, token)).not.toThrow()
  expect(() => checkTaken(transactions, 99n, token)).toThrow('more than was asked')
  expect(() => checkTaken(transactions)).toThrow()
})

test.each([
  ['an approval without limit', [call('approve', maxUint256)]],
  ['an approval of another token', [call('approve', 1n, celo)]],
  ['a transfer', [call('transfer', 1n)]],
  ['a transfer with a comment', [step(dollars.address as Address, comment)]],
  ['a transfer that is cut short', [step(POOL, call('transfer', 256n).data.slice(0, -2) as Hex)]],
  ['the native token', [step(POOL, undefined, 1n)]],
  ['collectibles', [step(POOL, allow)]],
])('who enters dollars gives no more with %s', (_, transactions) => {
  expect(() => checkTaken([call('approve', 100n), ...transactions], 100n, dollars)).toThrow()
})
