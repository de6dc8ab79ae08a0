import type { Reason } from 'src/platform/walletConnect'

/** The methods that the wallet serves, in the order in which it offers them. */
export enum SupportedActions {
  eth_signTransaction = 'eth_signTransaction',
  eth_sendTransaction = 'eth_sendTransaction',
  eth_signTypedData = 'eth_signTypedData',
  eth_signTypedData_v4 = 'eth_signTypedData_v4',
  eth_sign = 'eth_sign',
  personal_sign = 'personal_sign',
}

export enum SupportedEvents {
  accountsChanged = 'accountsChanged',
  chainChanged = 'chainChanged',
}

/** Served also on a chain that the wallet doesn't know. */
export const chainAgnosticActions: string[] = [SupportedActions.personal_sign]

export const isSupportedAction = (method: string) =>
  Object.values<string>(SupportedActions).includes(method)

export const isSupportedEvent = (event: string) =>
  Object.values<string>(SupportedEvents).includes(event)

export const isTransactionAction = (method: string) =>
  method === SupportedActions.eth_signTransaction || method === SupportedActions.eth_sendTransaction

export const isTypedDataAction = (method: string) =>
  method === SupportedActions.eth_signTypedData || method === SupportedActions.eth_signTypedData_v4

/** Of the protocol's catalogue. They stand here so that the sheet can open before the SDK has loaded. */
export const Reasons = {
  UNAUTHORIZED_EVENT: { code: 3002, message: 'Unauthorized event.' },
  USER_REJECTED: { code: 5000, message: 'User rejected.' },
  UNSUPPORTED_CHAINS: { code: 5100, message: 'Unsupported chains.' },
  UNSUPPORTED_ACCOUNTS: { code: 5103, message: 'Unsupported accounts.' },
  UNSUPPORTED_NAMESPACE_KEY: { code: 5104, message: 'Unsupported namespace key.' },
  USER_DISCONNECTED: { code: 6000, message: 'User disconnected.' },
  WC_METHOD_UNSUPPORTED: { code: 10001, message: 'Unsupported wc_ method.' },
} satisfies Record<string, Reason>

export const SERVER_ERROR = -32000

/**
 * Why a request is refused. The clients of dapps know the codes of Ethereum's providers (EIP-1193), not
 * those of the protocol that brings them here.
 */
export const RequestErrors = {
  USER_REJECTED: { ...Reasons.USER_REJECTED, code: 4001 },
  UNAUTHORIZED_EVENT: { ...Reasons.UNAUTHORIZED_EVENT, code: 4100 },
  UNSUPPORTED_ACCOUNTS: { ...Reasons.UNSUPPORTED_ACCOUNTS, code: 4100 },
  UNSUPPORTED_METHOD: { ...Reasons.WC_METHOD_UNSUPPORTED, code: 4200 },
  UNSUPPORTED_CHAINS: { ...Reasons.UNSUPPORTED_CHAINS, code: 4901 },
  /** JSON-RPC's own two. */
  INVALID_PARAMS: { code: -32602, message: 'Invalid params' },
  INTERNAL_ERROR: { code: -32603, message: 'Internal error' },
  /** Of EIP-1474. */
  LIMIT_EXCEEDED: { code: -32005, message: 'Limit exceeded' },
  EXPIRED: { code: SERVER_ERROR, message: 'Request expired.' },
  /** In a node's words, by which clients tell it. */
  INSUFFICIENT_FUNDS: {
    code: SERVER_ERROR,
    message: 'insufficient funds for gas * price + value',
  },
} satisfies Record<string, Reason>
