import { createSlice, type PayloadAction } from '@reduxjs/toolkit'
import { rehydrate } from 'src/store/rehydrate'
import { isSame } from 'src/transactions/feed/lists'
import { feedPageFetched } from 'src/transactions/feed/newer/actions'
import type { TransactionEnd } from 'src/transactions/sending/outcome'
import {
  type NewStandbyTransaction,
  type OutgoingTransaction,
  type StandbyTransaction,
  type TokenTransaction,
  TokenTransactionTypeV2,
  type TransactionFee,
  TransactionStatus,
} from 'src/transactions/types'
import type { NetworkId } from 'src/web3/networks'

export interface State {
  /** The newest first. No two have the same context id or the same hash. */
  standbyTransactions: StandbyTransaction[]
  /** The last poll of the feed that brought news. */
  transactionsByNetworkId: { [networkId in NetworkId]?: TokenTransaction[] }
  /** The newer feed's first page. */
  feedFirstPage: TokenTransaction[]
  /** With or without a standby record. No two have the same hash. */
  outgoingTransactions: OutgoingTransaction[]
  /** The highest nonce that was seen mined: a node that lags may still offer it. */
  minedNonces: { [networkId in NetworkId]?: number }
  /** The highest nonce of a transaction that was given up for lost, until another is mined with it. */
  lastLostNonces: { [networkId in NetworkId]?: number }
  /** While it is there, no other payment begins. It ends with the app. */
  paymentUnderWay: Payment | null
}

interface Payment {
  id: string
  /** The key of the route on which it was ordered. */
  screen?: string
}

const initialState: State = {
  standbyTransactions: [],
  transactionsByNetworkId: {},
  feedFirstPage: [],
  outgoingTransactions: [],
  minedNonces: {},
  lastLostNonces: {},
  paymentUnderWay: null,
}

interface Confirmation {
  /** The context id of the standby transaction. */
  txId: string
  receipt: {
    status: TransactionStatus
    transactionHash: string
    block: string
    fees?: TransactionFee[]
  }
  blockTimestampInMs: number
}

const { CrossChainSwapTransaction } = TokenTransactionTypeV2

const slice = createSlice({
  name: 'transactions',
  initialState,
  reducers: {
    addStandbyTransaction: {
      prepare: (transaction: NewStandbyTransaction) => ({
        payload: { ...transaction, timestamp: Date.now(), status: TransactionStatus.Pending },
      }),
      reducer: (state, { payload }: PayloadAction<StandbyTransaction>) => ({
        ...state,
        standbyTransactions: [
          payload,
          ...state.standbyTransactions.filter(
            ({ context, transactionHash }) =>
              context.id !== payload.context.id && transactionHash !== payload.transactionHash
          ),
        ],
      }),
    },
    transactionConfirmed: (state, { payload }: PayloadAction<Confirmation>) => {
      const { txId, receipt, blockTimestampInMs } = payload
      return {
        ...state,
        standbyTransactions: state.standbyTransactions.map((standby) =>
          standby.context.id === txId
            ? {
                ...standby,
                ...receipt,
                fees: receipt.fees ?? [],
                timestamp: blockTimestampInMs,
                ...(standby.type === CrossChainSwapTransaction && {
                  isSourceNetworkTxConfirmed: true,
                }),
              }
            : standby
        ),
      }
    },
    paymentBegan: {
      prepare: (id: string, screen?: string) => ({ payload: { id, screen } }),
      reducer: (state, { payload }: PayloadAction<Payment>) => {
        state.paymentUnderWay ??= payload
      },
    },
    paymentEnded: (state, { payload: id }: PayloadAction<string>) => {
      if (state.paymentUnderWay?.id === id) state.paymentUnderWay = null
    },
    transactionSigned: (state, { payload }: PayloadAction<OutgoingTransaction>) => {
      for (const other of state.outgoingTransactions) {
        if (payload.rivals.includes(other.hash)) other.rivals.push(payload.hash)
      }
      state.outgoingTransactions.push(payload)
    },
    /** A node has it. */
    transactionTaken: (state, { payload: hash }: PayloadAction<string>) => {
      const taken = state.outgoingTransactions.find((each) => each.hash === hash)
      if (taken) Object.assign(taken, { wasTaken: true, isRefused: false })
    },
    /** By one node. Another may have it. */
    transactionRefused: (state, { payload: hash }: PayloadAction<string>) => {
      const refused = state.outgoingTransactions.find((each) => each.hash === hash)
      if (refused) refused.isRefused = true
    },
    /** It was refused, or never left. */
    transactionWithdrawn: (state, { payload: hash }: PayloadAction<string>) => {
      state.outgoingTransactions = state.outgoingTransactions.filter((each) => each.hash !== hash)
      state.standbyTransactions = state.standbyTransactions.filter(
        ({ transactionHash }) => transactionHash !== hash
      )
    },
    /** Its outcome is known, and the next payment's nonce follows from it. Its record is still to be finished. */
    transactionEnded: {
      prepare: (hash: string, end: TransactionEnd) => ({ payload: { hash, end } }),
      reducer: (state, { payload }: PayloadAction<{ hash: string; end: TransactionEnd }>) => {
        const ended = state.outgoingTransactions.find(({ hash }) => hash === payload.hash)
        if (!ended) return
        const { networkId, nonce } = ended
        const lost = state.lastLostNonces[networkId] ?? -1
        if (payload.end === 'lost') {
          ended.isLost = true
          state.lastLostNonces[networkId] = Math.max(lost, nonce)
          return
        }
        if (nonce >= lost) delete state.lastLostNonces[networkId]
        state.minedNonces[networkId] = Math.max(state.minedNonces[networkId] ?? 0, nonce)
      },
    },
    /** Nothing is left to do for it, so its bytes are let go. */
    transactionSettled: {
      prepare: (hash: string, end: TransactionEnd) => ({ payload: { hash, end } }),
      reducer: (state, { payload }: PayloadAction<{ hash: string; end: TransactionEnd }>) => {
        const index = state.outgoingTransactions.findIndex(({ hash }) => hash === payload.hash)
        if (index >= 0) state.outgoingTransactions.splice(index, 1)
      },
    },
    updateTransactions: (
      state,
      { payload }: PayloadAction<{ networkId: NetworkId; transactions: TokenTransaction[] }>
    ) => {
      const { networkId, transactions } = payload
      const standbyHashes = new Set(
        state.standbyTransactions.map(({ transactionHash }) => transactionHash)
      )
      // A swap between chains stays a standby transaction until the service reports it finished.
      const unfinishedSwaps = new Map<string, TokenTransaction>()
      const accepted = transactions.filter((transaction) => {
        const isUnfinished =
          transaction.status === TransactionStatus.Pending &&
          transaction.type === CrossChainSwapTransaction &&
          standbyHashes.has(transaction.transactionHash)
        if (isUnfinished) unfinishedSwaps.set(transaction.transactionHash, transaction)
        return !isUnfinished
      })
      const acceptedHashes = new Set(accepted.map(({ transactionHash }) => transactionHash))
      return {
        ...state,
        transactionsByNetworkId: { ...state.transactionsByNetworkId, [networkId]: accepted },
        standbyTransactions: state.standbyTransactions
          .filter(
            (standby) =>
              standby.networkId !== networkId || !acceptedHashes.has(standby.transactionHash)
          )
          .map((standby) => withNews(standby, unfinishedSwaps.get(standby.transactionHash))),
      }
    },
  },
  extraReducers: (builder) =>
    builder
      .addCase(rehydrate, (state) => {
        // What was never broadcast can't be followed any more.
        state.standbyTransactions = state.standbyTransactions.filter(
          ({ transactionHash }) => transactionHash
        )
      })
      .addCase(feedPageFetched, (state, { payload: { endCursor, page } }) => {
        // A poll without news changes nothing, so nothing is written or drawn.
        if (!endCursor && !isSame(state.feedFirstPage, page.transactions))
          state.feedFirstPage = page.transactions
        const ended = new Set(
          page.transactions
            .filter(({ status }) => status !== TransactionStatus.Pending)
            .map(({ transactionHash }) => transactionHash)
        )
        // A pending record waits for its receipt. No receipt tells how a swap between chains ends.
        const staying = state.standbyTransactions.filter(
          ({ transactionHash, status, type }) =>
            !ended.has(transactionHash) ||
            (status === TransactionStatus.Pending && type !== CrossChainSwapTransaction)
        )
        if (staying.length < state.standbyTransactions.length) state.standbyTransactions = staying
      }),
})

/** Everything that the service reports of a swap, but for the amount to come, which it only estimates. */
function withNews(standby: StandbyTransaction, news?: TokenTransaction): StandbyTransaction {
  return standby.type === CrossChainSwapTransaction && news?.type === CrossChainSwapTransaction
    ? {
        ...standby,
        ...news,
        inAmount: { ...news.inAmount, value: standby.inAmount.value },
      }
    : standby
}

export const {
  addStandbyTransaction,
  paymentBegan,
  paymentEnded,
  transactionConfirmed,
  transactionEnded,
  transactionRefused,
  transactionSettled,
  transactionSigned,
  transactionTaken,
  transactionWithdrawn,
  updateTransactions,
} = slice.actions
export const { reducer } = slice
