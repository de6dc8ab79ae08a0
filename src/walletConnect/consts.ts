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
