import BigNumber from 'bignumber.js'
import type { ChosenQuote } from 'src/fiatconnect/types'
import { CICOFlow } from 'src/fiatExchanges/types'
import type { TokenInfo } from 'src/tokens/types'

export interface DisplayAmounts {
  /** Tokens for a purchase, local money for a sale; the next three are in the other of the two. */
  receiveAmount: BigNumber
  total: BigNumber
  fee?: BigNumber
  totalMinusFee: BigNumber
  /** Local money for one token, without the fees. */
  exchangeRate: BigNumber
}

const ratio = (fiat: BigNumber, crypto: BigNumber) => (crypto.isZero() ? crypto : fiat.div(crypto))

export function getDisplayAmounts({
  flow,
  normalizedQuote: quote,
  networkFee = new BigNumber(0),
  tokenInfo,
}: {
  flow: CICOFlow
  normalizedQuote: ChosenQuote
  /** Comes on top of a sale's amount, while the provider's fee is a part of it. */
  networkFee?: BigNumber
  tokenInfo?: TokenInfo
}): DisplayAmounts {
  const fiat = new BigNumber(quote.getFiatAmount())
  const crypto = new BigNumber(quote.getCryptoAmount())
  // Each fee is asked for in the currency that it is stated in, so no rate is needed.
  if (flow === CICOFlow.CashIn) {
    const fee = (tokenInfo && quote.getFeeInFiat(null, tokenInfo)) ?? new BigNumber(0)
    const totalMinusFee = fiat.minus(fee)
    const exchangeRate = ratio(totalMinusFee, crypto)
    return { receiveAmount: crypto, total: fiat, fee, totalMinusFee, exchangeRate }
  }
  const fee = networkFee.plus((tokenInfo && quote.getFeeInCrypto(null, tokenInfo)) ?? 0)
  const total = crypto.plus(networkFee)
  const totalMinusFee = total.minus(fee)
  return {
    receiveAmount: fiat,
    total,
    fee: fee.isZero() ? undefined : fee,
    totalMinusFee,
    exchangeRate: ratio(fiat, totalMinusFee),
  }
}
