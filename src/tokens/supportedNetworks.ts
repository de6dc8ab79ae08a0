/*
 * Tells on which networks each wallet feature is offered. Nothing is kept here: each call asks for
 * the multichain features again and picks the one list it needs.
 */
import { getMultichainFeatures } from 'src/statsig'

// Networks on which the remote configuration offers a feature

export const getSupportedNetworkIdsForTokenBalances = () => getMultichainFeatures().showBalances
export const getSupportedNetworkIdsForSend = () => getMultichainFeatures().showSend
export const getSupportedNetworkIdsForSwap = () => getMultichainFeatures().showSwap
export const getSupportedNetworkIdsForWalletConnect = () =>
  getMultichainFeatures().showWalletConnect
export const getSupportedNetworkIdsForApprovalTxsInHomefeed = () =>
  getMultichainFeatures().showApprovalTxsInHomefeed
