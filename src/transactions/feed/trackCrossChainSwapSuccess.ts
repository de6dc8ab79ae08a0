import { AppAnalytics } from 'src/analytics/AppAnalytics'
import { SwapEvents } from 'src/analytics/Events'
import { currentState } from 'src/store/currentStore'
import { tokensByIdSelector } from 'src/tokens/selectors'
import { getSupportedNetworkIdsForSwap } from 'src/tokens/supportedNetworks'
import type { SwapTransaction } from 'src/transactions/feed/types'
import { FeeType, type TokenAmount } from 'src/transactions/types'

/** A cross-chain swap ends long after its workflow, so it is the feed that learns of it. */
export function trackCrossChainSwapSuccess({
  transactionHash,
  inAmount,
  outAmount,
  fees,
}: SwapTransaction) {
  const tokens = tokensByIdSelector(currentState(), getSupportedNetworkIdsForSwap())
  const inUsd = (amount?: TokenAmount) =>
    amount?.value ? tokens[amount.tokenId]?.priceUsd?.times(amount.value).toNumber() : undefined
  const feeOf = (feeType: FeeType) => fees.find(({ type }) => type === feeType)?.amount
  const networkFee = feeOf(FeeType.SecurityFee)
  const appFee = feeOf(FeeType.AppFee)
  const crossChainFee = feeOf(FeeType.CrossChainFee)

  AppAnalytics.track(SwapEvents.swap_execute_success, {
    swapType: 'cross-chain',
    swapExecuteTxId: transactionHash,
    toTokenId: inAmount.tokenId,
    toTokenAmount: inAmount.value,
    toTokenAmountUsd: inUsd(inAmount),
    fromTokenId: outAmount.tokenId,
    fromTokenAmount: outAmount.value,
    fromTokenAmountUsd: inUsd(outAmount),
    networkFeeTokenId: networkFee?.tokenId,
    networkFeeAmount: networkFee?.value,
    networkFeeAmountUsd: inUsd(networkFee),
    appFeeTokenId: appFee?.tokenId,
    appFeeAmount: appFee?.value,
    appFeeAmountUsd: inUsd(appFee),
    crossChainFeeTokenId: crossChainFee?.tokenId,
    crossChainFeeAmount: crossChainFee?.value,
    crossChainFeeAmountUsd: inUsd(crossChainFee),
  })
}

export function trackCompletionOfCrossChainSwaps(swaps: SwapTransaction[]) {
  for (const swap of swaps) trackCrossChainSwapSuccess(swap)
}
