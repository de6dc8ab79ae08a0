import type { Payment } from 'src/chain/payments'
import type { WalletConnectSessionRequest } from 'src/platform/walletConnect'
import { SupportedActions } from 'src/walletConnect/consts'
import { saysAll } from 'src/walletConnect/paymentsOf'
import { isPermit } from 'src/walletConnect/requestParams'

/** Whether a request may take more from the wallet, now or later, than the sheet can list. */
export function mayTakeMoney(
  rpc: WalletConnectSessionRequest['params']['request'],
  listed: Payment[],
  transaction?: Parameters<typeof saysAll>[0],
  /** What has left and come when a node tried the transaction out, if one did. */
  tried?: Payment[]
) {
  if (!transaction) return isPermit(rpc) && !listed.length
  // The dapp can send it at any time, when there is more to take.
  if (rpc.method === SupportedActions.eth_signTransaction) return true
  if (saysAll(transaction)) return false
  if (!tried) return true
  // What the owner has elsewhere may go to somebody else, or a right to it, which no token tells of.
  const isBurnt = tried.some(({ payee, comes }) => !payee && !comes)
  return (isBurnt || !tried.length) && !tried.some(({ comes }) => comes)
}
