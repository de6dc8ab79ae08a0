import { getFeeCurrency, getFeeCurrencyToken, getFees } from 'src/chain/fees'
import type { PreparedTransaction } from 'src/chain/types'
import type { PairProperties } from 'src/swap/events'
import type { SwapStartPayload } from 'src/swap/types'
import type { TokenInfo } from 'src/tokens/types'
import { getTxsReceiptAnalyticsProperties, type TrackedTx } from 'src/transactions/analytics'
import type { NetworkId } from 'src/web3/networks'

type TokensById = { [tokenId: string]: TokenInfo | undefined }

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

export const getSwapTxsReceiptAnalyticsProperties = (
  entries: TrackedTx[],
  networkId: NetworkId,
  tokensById: TokensById
) => getTxsReceiptAnalyticsProperties(entries, networkId, tokensById, 'swap')
