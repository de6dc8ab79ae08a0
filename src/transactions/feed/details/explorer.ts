import {
  type TokenTransaction,
  TokenTransactionTypeV2,
  TransactionStatus,
} from 'src/transactions/types'
import { blockExplorerUrls } from 'src/web3/blockExplorers'
import { networkConfig } from 'src/web3/networkConfig'

/** A transaction's page. The hash may come from a push message, so it can't be more than the path's end. */
export function explorerPageOf({ type, status, networkId, transactionHash }: TokenTransaction) {
  const hash = encodeURIComponent(transactionHash)
  if (
    type === TokenTransactionTypeV2.CrossChainSwapTransaction &&
    status !== TransactionStatus.Failed
  ) {
    return {
      uri: networkConfig.crossChainExplorerUrl + hash,
      linkText: 'viewOnAxelarScan' as const,
    }
  }
  if (!Object.hasOwn(blockExplorerUrls, networkId)) return undefined
  const { baseTxUrl, linkText } = blockExplorerUrls[networkId]
  return { uri: baseTxUrl + hash, linkText }
}
