import type { WalletConnectSessionRequest } from 'src/platform/walletConnect'
import { formatShortenedAddress } from 'src/recipients/recipient'
import { SupportedActions } from 'src/walletConnect/consts'
import { saysAll } from 'src/walletConnect/paymentsOf'
import { isPermit, signedFor } from 'src/walletConnect/requestParams'
import type { ListedPayment, Trial } from 'src/walletConnect/types'
import { zeroAddress } from 'viem'

/**
 * Whether somebody gets, or may take, something that goes by its address alone, so that nobody sees its worth. A right to
 * nothing, or for nobody, ends one.
 */
function isNameless({ payment: { payee, isAllowance, amount }, token }: ListedPayment) {
  if (token && token.symbol !== formatShortenedAddress(token.address ?? '')) return false
  return !!payee && payee !== zeroAddress && !(isAllowance && amount === '0')
}

/** Which text warns that a request may take more from its owner, now or later, than the sheet can list. */
export function warningOf(
  rpc: WalletConnectSessionRequest['params']['request'],
  listed: ListedPayment[],
  transaction?: Parameters<typeof saysAll>[0],
  trial?: Trial
): 'mayTakeMoney' | 'mayPayOut' | undefined {
  if (listed.some(isNameless)) return 'mayTakeMoney'
  if (!transaction) {
    const isUnclear = isPermit(rpc) ? !listed.length : signedFor(rpc) === ''
    return isUnclear ? 'mayTakeMoney' : undefined
  }
  // The dapp can send it at any time, when there is more to take.
  if (rpc.method === SupportedActions.eth_signTransaction) return 'mayTakeMoney'
  if (saysAll(transaction)) return undefined
  if (!trial) return 'mayTakeMoney'
  const { payments, callsHolder } = trial
  // What the owner has elsewhere may go to somebody else, or a right to it, which no token tells of.
  const isBurnt = payments.some(({ payee, comes }) => !payee && !comes)
  const comes = payments.some((payment) => payment.comes)
  if ((isBurnt || !payments.length) && !comes) return 'mayTakeMoney'
  return callsHolder ? 'mayPayOut' : undefined
}
