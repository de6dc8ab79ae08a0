import type { SerializablePreparedTransaction } from 'src/chain/types'
import { recordDeposit, recordWithdrawal } from 'src/earn/standby'
import type { DepositRequest } from 'src/earn/types'
import type { RecordedTransaction } from 'src/transactions/sending/records'
import { madeUpPool } from 'testing/pools'
import { asTokenInfo, localToken } from 'testing/tokens'
import { type Address, encodeFunctionData, erc20Abi, getAddress } from 'viem'

const cUsd = localToken('cUSD')
const usdc = asTokenInfo(localToken('USDC'))
const pool = madeUpPool(cUsd, { balance: '7' })
const OTHER: Address = `0x${'7'.repeat(40)}`

const recordsOf = (transactions: RecordedTransaction[]) =>
  transactions.map(({ createRecord }) => createRecord('0x1'))
const call = (functionName: 'approve' | 'transfer', to = getAddress(usdc.address!)) => ({
  to,
  data: encodeFunctionData({ abi: erc20Abi, functionName, args: [OTHER, 1_000_000n] }),
})

describe('a deposit of 5 cUSD, bought for 10 USDC', () => {
  const swapDeposit = {
    type: 'EARN_SWAP_DEPOSIT',
    swap: {
      outAmount: { value: '10', tokenId: usdc.tokenId },
      inAmount: { value: '5', tokenId: cUsd.tokenId },
    },
    deposit: { outAmount: { value: '5', tokenId: cUsd.tokenId }, providerId: pool.appId },
  }
  const approval = { type: 'APPROVAL', tokenId: usdc.tokenId, approvedAmount: '1' }

  test.each([
    ['nothing', [], [swapDeposit]],
    ['its approval', [call('approve')], [approval, swapDeposit]],
    ["another token's approval", [call('approve', OTHER)], [null, swapDeposit]],
    ['a transfer', [call('transfer')], [null, swapDeposit]],
    ['an unknown call', [{ ...call('approve'), data: '0x12345678' }], [null, swapDeposit]],
    ['a call without data', [{ to: usdc.address }], [null, swapDeposit]],
    [
      'a transfer and an approval',
      [call('transfer'), call('approve')],
      [null, approval, swapDeposit],
    ],
    ['two approvals', [call('approve'), call('approve')], [approval, approval, swapDeposit]],
  ])('after %s', (_, before, records) => {
    const request: DepositRequest = {
      pool,
      preparedTransactions: [...before, { to: OTHER }] as SerializablePreparedTransaction[],
      mode: 'swap-deposit',
      amount: '5',
      fromTokenId: usdc.tokenId,
      fromTokenAmount: '10',
    }
    const made = recordsOf(recordDeposit(request, usdc))
    expect(made).toMatchObject(records)
    const ids = made.flatMap((record) => record?.context.id ?? [])
    expect(new Set(ids).size).toBe(ids.length)
  })
})

describe('a withdrawal', () => {
  const rewardsTokens = [
    { tokenId: usdc.tokenId, balance: '1' },
    { tokenId: cUsd.tokenId, balance: '2' },
  ]
  const [first, second] = rewardsTokens.map(({ tokenId, balance }) => ({
    type: 'EARN_CLAIM_REWARD',
    amount: { value: balance, tokenId },
  }))
  const withdrawal = (value: string) => ({
    type: 'EARN_WITHDRAW',
    inAmount: { value, tokenId: cUsd.tokenId },
  })
  const approval = { type: 'APPROVAL', tokenId: usdc.tokenId }
  const calls = (count: number) => Array(count).fill(call('transfer'))

  test.each([
    ['of a part', { amount: '3' }, calls(1), [], [withdrawal('3')]],
    [
      'of all, after an approval',
      {},
      [call('approve'), ...calls(1)],
      [],
      [approval, withdrawal('7')],
    ],
    ['with a claim of both rewards', {}, calls(1), [1], [withdrawal('7'), first]],
    ['with a claim of each', {}, calls(1), [2], [withdrawal('7'), first, second]],
    ['that only claims, in three steps', {}, [], [3], [null, first, second]],
    ['with nothing left to claim', {}, calls(1), [0], [withdrawal('7')]],
  ])('%s', (_, rest, preparedTransactions, claims, records) => {
    const request = {
      pool,
      preparedTransactions,
      claims: claims.map((count) => ({ rewardsTokens, preparedTransactions: calls(count) })),
      ...rest,
    }
    expect(recordsOf(recordWithdrawal(request, pool.networkId, usdc))).toMatchObject(records)
  })
})
