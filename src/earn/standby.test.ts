import type { SerializablePreparedTransaction } from 'src/chain/types'
import { getDepositCreators, getWithdrawCreators } from 'src/earn/standby'
import type { DepositRequest } from 'src/earn/types'
import type { StandbyTransactionCreator } from 'src/transactions/sending/records'
import { madeUpPool } from 'testing/pools'
import { asTokenInfo, localToken } from 'testing/tokens'
import { type Address, encodeFunctionData, erc20Abi, getAddress } from 'viem'

const cUsd = localToken('cUSD')
const usdc = asTokenInfo(localToken('USDC'))
const pool = madeUpPool(cUsd, { balance: '7' })
const OTHER: Address = `0x${'7'.repeat(40)}`

const recordsOf = (creators: StandbyTransactionCreator[]) => creators.map((create) => create('0x1'))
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
    ['two transactions', [call('approve'), call('approve')], [null, null, null]],
  ])('after %s', (_, before, records) => {
    const request: DepositRequest = {
      pool,
      preparedTransactions: [...before, { to: OTHER }] as SerializablePreparedTransaction[],
      mode: 'swap-deposit',
      amount: '5',
      fromTokenId: usdc.tokenId,
      fromTokenAmount: '10',
    }
    expect(recordsOf(getDepositCreators(request, usdc))).toMatchObject(records)
  })
})

describe('a request with two rewards', () => {
  const rewardsTokens = [
    { tokenId: usdc.tokenId, balance: '1' },
    { tokenId: cUsd.tokenId, balance: '2' },
  ]
  const claims = rewardsTokens.map(({ tokenId, balance }, index) => ({
    type: 'EARN_CLAIM_REWARD',
    context: { description: `Earn/ClaimReward-${index + 1}` },
    amount: { value: balance, tokenId },
  }))
  const withdrawal = (value: string) => ({
    type: 'EARN_WITHDRAW',
    inAmount: { value, tokenId: cUsd.tokenId },
  })

  test.each([
    [{ amount: '3' }, [withdrawal('3'), ...claims]],
    [{}, [withdrawal('7'), ...claims]],
    [{ isClaimOnly: true }, claims],
  ])('and %j', (rest, records) => {
    const request = { pool, preparedTransactions: [], rewardsTokens, ...rest }
    expect(recordsOf(getWithdrawCreators(request, pool.networkId))).toMatchObject(records)
  })
})
