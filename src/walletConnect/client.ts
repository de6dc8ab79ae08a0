import type { WalletConnectClient } from 'src/platform/walletConnect'

/** The one client of this run, from when it is first needed. */
export const clientRef: { current?: WalletConnectClient } = {}

export function getClient() {
  if (!clientRef.current) throw new Error('missing client')
  return clientRef.current
}
