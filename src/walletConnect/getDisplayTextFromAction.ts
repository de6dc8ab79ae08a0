/*
 * Picks the translated texts for a WalletConnect request by its RPC method. Signing and sending a
 * transaction have texts of their own, while the other supported methods share those for signing a
 * payload.
 */
import type { TFunction } from 'i18next'
import { isSupportedAction, SupportedActions } from 'src/walletConnect/consts'

/** What the sheet says of a request, and the text of its button. */
export function getDisplayTextFromAction(
  t: TFunction,
  method: string,
  dappName: string,
  networkName?: string
): { description: string; title: string; action: string } {
  // Without a network name, be it undefined or empty, the description falls back to a text that is
  // given the dapp's name alone.
  if (method === SupportedActions.eth_signTransaction) {
    return {
      description: networkName
        ? t('walletConnectRequest.signDappTransaction', { dappName, networkName })
        : t('walletConnectRequest.signDappTransactionUnsupportedNetwork', { dappName }),
      title: t('walletConnectRequest.signTransactionTitle'),
      action: t('walletConnectRequest.signTransactionAction'),
    }
  }
  if (method === SupportedActions.eth_sendTransaction) {
    return {
      description: networkName
        ? t('walletConnectRequest.sendDappTransaction', { dappName, networkName })
        : t('walletConnectRequest.sendDappTransactionUnsupportedNetwork', { dappName }),
      title: t('walletConnectRequest.sendTransactionTitle'),
      action: t('walletConnectRequest.sendTransactionAction'),
    }
  }
  // Stands before the shared texts, so that an unknown method isn't presented as a payload to
  // sign. The caller gets empty strings, not an exception.
  if (!isSupportedAction(method)) return { description: '', title: '', action: '' }
  return {
    description: t('walletConnectRequest.signPayload', { dappName }),
    title: t('walletConnectRequest.signPayloadTitle'),
    action: t('allow'),
  }
}
