import {
  type TokenTransaction,
  TokenTransactionTypeV2,
  TransactionStatus,
} from 'src/transactions/types'
import { blockExplorerUrls, networkConfig } from 'src/web3/networkConfig'
import { NetworkId } from 'src/web3/networks'

const linkTexts = {
  [NetworkId['celo-mainnet']]: 'viewOnCeloScan',
  [NetworkId['celo-alfajores']]: 'viewOnCeloScan',
  [NetworkId['ethereum-mainnet']]: 'viewOnEthereumBlockExplorer',
  [NetworkId['ethereum-sepolia']]: 'viewOnEthereumBlockExplorer',
  [NetworkId['arbitrum-one']]: 'viewOnArbiscan',
  [NetworkId['arbitrum-sepolia']]: 'viewOnArbiscan',
  [NetworkId['op-mainnet']]: 'viewOnOPMainnetExplorer',
  [NetworkId['op-sepolia']]: 'viewOnOPSepoliaExplorer',
  [NetworkId['polygon-pos-mainnet']]: 'viewOnPolygonPoSScan',
  [NetworkId['polygon-pos-amoy']]: 'viewOnPolygonPoSScan',
  [NetworkId['base-mainnet']]: 'viewOnBaseScan',
  [NetworkId['base-sepolia']]: 'viewOnBaseScan',
} as const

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
  return Object.values(NetworkId).includes(networkId)
    ? { uri: blockExplorerUrls[networkId].baseTxUrl + hash, linkText: linkTexts[networkId] }
    : undefined
}
