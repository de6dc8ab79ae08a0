import { getFeeCurrency, getFeeCurrencyToken, getFees } from 'src/chain/preparedTransactions'
import type { PreparedTransaction } from 'src/chain/types'
import type { PairProperties } from 'src/swap/events'
import type { SwapStartPayload } from 'src/swap/types'
import type { TokenInfo } from 'src/tokens/types'
import {
  getPrefixedTxAnalyticsProperties,
  getTxReceiptAnalyticsProperties,
} from 'src/transactions/analytics'
import type { NetworkId } from 'src/web3/networks'
import type { TransactionReceipt } from 'viem'

type TokensById = { [tokenId: string]: TokenInfo | undefined }

export interface TrackedTx {
  tx: PreparedTransaction
  txHash?: string
  txReceipt?: TransactionReceipt
}

export const getPairProperties = (from: TokenInfo, to: TokenInfo): PairProperties => ({
  toToken: to.address ?? undefined,
  toTokenId: to.tokenId,
  toTokenNetworkId: to.networkId,
  toTokenIsImported: !!to.isManuallyImported,
  fromToken: from.address ?? undefined,
  fromTokenId: from.tokenId,
  fromTokenNetworkId: from.networkId,
  fromTokenIsImported: !!from.isManuallyImported,
})

export const getQuoteProperties = (quote: SwapStartPayload['quote']) => ({
  allowanceTarget: quote.allowanceTarget,
  estimatedPriceImpact: quote.estimatedPriceImpact,
  price: quote.price,
  appFeePercentageIncludedInPrice: quote.appFeePercentageIncludedInPrice,
  provider: quote.provider,
  swapType: quote.swapType,
  web3Library: 'viem',
})

export const calculateEstimatedUsdValue = ({
  tokenInfo,
  tokenAmount,
}: {
  tokenInfo: TokenInfo
  tokenAmount: string
}) => tokenInfo.priceUsd?.times(tokenAmount).toNumber()

export function getSwapTxsAnalyticsProperties(
  transactions: PreparedTransaction[] | undefined,
  networkId: NetworkId,
  tokensById: TokensById
) {
  if (!transactions) return undefined
  const token = getFeeCurrencyToken(transactions, networkId, tokensById)
  const fees = token && getFees(transactions, token)
  return {
    gas: Number(transactions.reduce((sum, { gas }) => sum + (gas ?? 0n), 0n)),
    maxGasFee: fees?.maxFeeAmount.toNumber(),
    maxGasFeeUsd: fees && token.priceUsd?.times(fees.maxFeeAmount).toNumber(),
    estimatedGasFee: fees?.estimatedFeeAmount.toNumber(),
    estimatedGasFeeUsd: fees && token.priceUsd?.times(fees.estimatedFeeAmount).toNumber(),
    feeCurrency: getFeeCurrency(transactions),
    feeCurrencySymbol: token?.symbol,
    txCount: transactions.length,
  }
}

export function getSwapTxsReceiptAnalyticsProperties(
  entries: TrackedTx[],
  networkId: NetworkId,
  tokensById: TokensById
) {
  const all = entries.map((entry) => getTxReceiptAnalyticsProperties(entry, networkId, tokensById))
  const approve = all.length > 1 ? all[0] : undefined
  const swap = all.at(-1)
  const total = (key: 'txGasUsed' | 'txGasFee' | 'txGasFeeUsd') =>
    swap?.[key] === undefined ? undefined : all.reduce((sum, one) => sum + (one[key] ?? 0), 0)
  return {
    ...(approve && getPrefixedTxAnalyticsProperties(approve, 'approve')),
    ...(swap && getPrefixedTxAnalyticsProperties(swap, 'swap')),
    gasUsed: total('txGasUsed'),
    gasFee: total('txGasFee'),
    gasFeeUsd: total('txGasFeeUsd'),
  }
}
