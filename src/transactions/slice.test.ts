import type { UnknownAction } from '@reduxjs/toolkit'
import { rehydrate } from 'src/store/rehydrate'
import {
  addStandbyTransaction,
  reducer,
  transactionConfirmed,
  updateTransactions,
} from 'src/transactions/slice'
import {
  type NewStandbyTransaction,
  type TokenTransaction,
  TokenTransactionTypeV2,
  TransactionStatus,
} from 'src/transactions/types'
import { NetworkId } from 'src/web3/networks'

const networkId = NetworkId['celo-mainnet']
const swapOf = (value: string) => ({
  type: TokenTransactionTypeV2.CrossChainSwapTransaction as const,
  inAmount: { value, tokenId: 'op-mainnet:native' },
  outAmount: { value: '1', tokenId: 'celo-mainnet:native' },
})

const standby = (id: string, transactionHash: string, more: object = {}) =>
  addStandbyTransaction({
    context: { id },
    networkId,
    transactionHash,
    ...swapOf('0.5'),
    ...more,
  } as NewStandbyTransaction)

const reported = (transactionHash: string, status: TransactionStatus) =>
  updateTransactions({
    networkId,
    transactions: [
      { ...swapOf('0.7'), networkId, transactionHash, status, block: '9', timestamp: 9, fees: [] },
    ] as TokenTransaction[],
  })

const after = (...actions: UnknownAction[]) =>
  actions.reduce(reducer, reducer(undefined, { type: 'start' }))
const ids = (state: ReturnType<typeof reducer>) =>
  state.standbyTransactions.map(({ context }) => context.id)

test('a transaction stands by once, whether it comes again by its context or by its hash', () => {
  const state = after(standby('a', '0x1'), standby('b', '0x2'), standby('a', '0x3'))
  expect(ids(state)).toEqual(['a', 'b'])
  expect(ids(reducer(state, standby('c', '0x2')))).toEqual(['c', 'a'])
})

test('a swap between chains stands by until the service reports its end, with the amount promised', () => {
  const swap = [
    standby('swap', '0x1'),
    standby('elsewhere', '0x1', { networkId: NetworkId['op-mainnet'], transactionHash: '0x2' }),
    transactionConfirmed({
      txId: 'swap',
      receipt: { status: TransactionStatus.Pending, transactionHash: '0x1', block: '8' },
      blockTimestampInMs: 8,
    }),
  ]
  const underWay = after(...swap, reported('0x1', TransactionStatus.Pending))
  expect(underWay.transactionsByNetworkId).toEqual({ [networkId]: [] })
  expect(underWay.standbyTransactions[1]).toMatchObject({
    context: { id: 'swap' },
    inAmount: { value: '0.5' },
    block: '9',
    isSourceNetworkTxConfirmed: true,
  })

  const finished = after(...swap, reported('0x1', TransactionStatus.Complete))
  expect(finished.transactionsByNetworkId[networkId]).toHaveLength(1)
  expect(ids(finished)).toEqual(['elsewhere'])
  // The same hash on another network is another transaction.
  expect(ids(after(...swap, reported('0x2', TransactionStatus.Complete)))).toEqual([
    'elsewhere',
    'swap',
  ])
})

test('what was never broadcast is gone after a restart', () => {
  const stored = after(standby('sent', '0x1'), standby('unsent', ''))
  expect(ids(reducer(stored, rehydrate()))).toEqual(['sent'])
})
