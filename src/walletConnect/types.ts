import type { SerializablePreparedTransaction } from 'src/chain/types'
import type {
  Namespaces,
  WalletConnectSessionProposal,
  WalletConnectSessionRequest,
} from 'src/platform/walletConnect'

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

export interface ActionRequestParams {
  pendingAction: WalletConnectSessionRequest
  /** CAIP-2 ids. */
  supportedChains: string[]
  hasInsufficientGasFunds: boolean
  feeCurrenciesSymbols: string[]
  /** The symbol of a token of which the transaction moves more than there is. */
  lackingToken?: string
  preparedTransaction?: SerializablePreparedTransaction
  prepareTransactionErrorMessage?: string
}
