import { request } from 'src/api/request'
import { address, amount, hex, maybe, shortText, signedAmount, units } from 'src/api/schemas'
import { Field, NO_QUOTE_ERROR_MESSAGE } from 'src/swap/types'
import type { TokenInfo } from 'src/tokens/types'
import { networkConfig } from 'src/web3/networkConfig'
import * as v from 'valibot'

/** In ms. Providers search many routes, so this is generous; without any the screen could load for ever. */
const QUOTE_TIMEOUT = 60_000

const terms = {
  price: v.pipe(amount, v.regex(/[1-9]/)),
  guaranteedPrice: amount,
  sellAmount: units,
  buyAmount: units,
  allowanceTarget: address,
  from: address,
  to: address,
  value: maybe(units),
  data: hex,
  gas: units,
  estimatedGasUse: maybe(units),
  estimatedPriceImpact: maybe(signedAmount),
  appFeePercentageIncludedInPrice: maybe(amount),
}

const swapTransaction = v.variant('swapType', [
  v.object({ ...terms, swapType: v.literal('same-chain') }),
  v.object({
    ...terms,
    swapType: v.literal('cross-chain'),
    estimatedDuration: maybe(v.pipe(v.number(), v.minValue(0))),
    maxCrossChainFee: units,
    estimatedCrossChainFee: units,
  }),
])

const reply = v.union([
  v.object({
    unvalidatedSwapTransaction: swapTransaction,
    details: v.object({ swapProvider: shortText }),
  }),
  v.object({ unvalidatedSwapTransaction: v.optional(v.null()) }),
])

export interface QuoteRequest {
  fromToken: TokenInfo
  toToken: TokenInfo
  updatedField: Field
  /** Of the updated field, in smallest units. */
  amount: string
  walletAddress: string
  slippagePercentage: string
  enableAppFee: boolean
}

export async function fetchSwapQuote({ fromToken, toToken, ...asked }: QuoteRequest) {
  const answer = await request(networkConfig.getSwapQuoteUrl, {
    query: {
      buyToken: toToken.address,
      buyIsNative: !!toToken.isNative,
      buyNetworkId: toToken.networkId,
      sellToken: fromToken.address,
      sellIsNative: !!fromToken.isNative,
      sellNetworkId: fromToken.networkId,
      [asked.updatedField === Field.FROM ? 'sellAmount' : 'buyAmount']: asked.amount,
      userAddress: asked.walletAddress,
      slippagePercentage: asked.slippagePercentage,
      enableAppFee: asked.enableAppFee === true || undefined,
    },
    timeout: QUOTE_TIMEOUT,
    failure: ({ body }) => body,
    reply,
  })
  if (!('details' in answer)) throw new Error(NO_QUOTE_ERROR_MESSAGE)
  return { swap: answer.unvalidatedSwapTransaction, provider: answer.details.swapProvider }
}
