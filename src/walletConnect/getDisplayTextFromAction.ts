import type { TFunction } from 'i18next'
import { isSupportedAction, SupportedActions } from 'src/walletConnect/consts'

/**
 * What the sheet says of a request, and the text of its button. Typed data may pay, too, such as a token's permit: only
 * a message is nothing but a proof of who signs.
 */
export function getDisplayTextFromAction(
  t: TFunction,
  method: string,
  dappName: string,
  networkName?: string
): { description: string; title: string; action: string } {
  if (
    method === SupportedActions.eth_signTransaction ||
    method === SupportedActions.eth_signTypedData ||
    method === SupportedActions.eth_signTypedData_v4
  ) {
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
  if (!isSupportedAction(method)) return { description: '', title: '', action: '' }
  return {
    description: t('walletConnectRequest.signPayload', { dappName }),
    title: t('walletConnectRequest.signPayloadTitle'),
    action: t('allow'),
  }
}
