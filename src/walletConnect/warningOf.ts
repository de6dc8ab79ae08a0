import type { WalletConnectSessionRequest } from 'src/platform/walletConnect'
import { SupportedActions } from 'src/walletConnect/consts'
import { saysAll } from 'src/walletConnect/paymentsOf'
import { isPermit } from 'src/walletConnect/requestParams'
import type { Trial } from 'src/walletConnect/types'

/** Which text warns that a request may take more from its owner, now or later, than the sheet can list. */
export function warningOf(
  rpc: WalletConnectSessionRequest['params']['request'],
  listed: unknown[],
  transaction?: Parameters<typeof saysAll>[0],
  trial?: Trial
): 'mayTakeMoney' | 'mayPayOut' | undefined {
  if (!transaction) return isPermit(rpc) && !listed.length ? 'mayTakeMoney' : undefined
  // The dapp can send it at any time, when there is more to take.
  if (rpc.method === SupportedActions.eth_signTransaction) return 'mayTakeMoney'
  if (saysAll(transaction)) return undefined
  if (!trial) return 'mayTakeMoney'
  const { payments, callsHolder } = trial
  // What the owner has elsewhere may go to somebody else, or a right to it, which no token tells of.
  const isBurnt = payments.some(({ payee, comes }) => !payee && !comes)
  const comes = payments.some((payment) => payment.comes)
  if ((isBurnt || !payments.length) && !comes) return 'mayTakeMoney'
  return isBurnt || callsHolder ? 'mayPayOut' : undefined
}
