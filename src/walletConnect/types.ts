import type { Payment } from 'src/chain/payments'
import type { SerializablePreparedTransaction } from 'src/chain/types'
import type {
  Namespaces,
  WalletConnectSessionProposal,
  WalletConnectSessionRequest,
} from 'src/platform/walletConnect'
import type { RecentPayment } from 'src/send/types'
import type { TokenInfo } from 'src/tokens/types'

/** What the sheet shows. */
export enum WalletConnectRequestType {
  Loading,
  Session,
  Action,
  TimeOut,
}

export interface SessionRequestParams {
  pendingSession: WalletConnectSessionProposal
  /** Null when the dapp requires what can't be granted. */
  namespacesToApprove: Namespaces | null
  /** CAIP-2 ids. */
  supportedChains: string[]
}

/** What a node has seen when it tried a transaction out. */
export interface Trial {
  /** What left the wallet, and what came. */
  payments: Payment[]
  /** The called contract holds something of the owner's, which it may pay out to anybody. */
  callsHolder: boolean
}

export interface ListedPayment {
  payment: Payment
  /** Nothing for one that the wallet doesn't know. */
  token?: TokenInfo
}

/** As it is remembered among the payments of late. */
export type DappPayment = Required<Pick<RecentPayment, 'address' | 'amount' | 'tokenId'>>

export interface ActionRequestParams {
  pendingAction: WalletConnectSessionRequest
  /** CAIP-2 ids. */
  supportedChains: string[]
  hasInsufficientGasFunds: boolean
  feeCurrenciesSymbols: string[]
  /** The symbol of a token of which the transaction moves more than there is. */
  lackingToken?: string
  preparedTransaction?: SerializablePreparedTransaction
  /** Nothing when no node could. */
  trial?: Trial
  /** It gives the right to take money to an address without a contract. */
  mayPersonTake?: boolean
  prepareTransactionErrorMessage?: string
}
