import BigNumber from 'bignumber.js'
import type { AmountEnteredIn } from 'src/send/types'
import { convertLocalToTokenAmount, convertTokenToLocalAmount } from 'src/tokens/convert'
import { amountOf, asDigits } from 'src/utils/typedAmount'

/** What was typed last, and the prices of that moment: an amount doesn't move while it is looked at. */
export interface AmountEntry {
  amountEnteredIn: AmountEnteredIn
  typed: string
  priceUsd: BigNumber | null
  usdToLocalRate: string | null
}

/** Both amounts and the texts of both fields. An amount is null when it is none, or a price is missing for it. */
export function deriveAmounts(
  { amountEnteredIn, typed, priceUsd, usdToLocalRate }: AmountEntry,
  tokenDecimals: number
) {
  const parsed = amountOf(typed)
  const amount = parsed.isNaN() ? null : parsed
  const isUnclear = !amount
  const prices = { tokenInfo: { priceUsd }, usdToLocalRate }
  if (amountEnteredIn === 'token') {
    const localAmount = convertTokenToLocalAmount({ ...prices, tokenAmount: amount })
    const localText = localAmount?.gt(0) ? asDigits(localAmount, 2) : ''
    return { isUnclear, tokenAmount: amount, localAmount, tokenText: typed, localText }
  }
  const tokenAmount = convertLocalToTokenAmount({ ...prices, localAmount: amount })
  const tokenText = tokenAmount?.gt(0)
    ? asDigits(tokenAmount.decimalPlaces(tokenDecimals, BigNumber.ROUND_HALF_UP))
    : ''
  return { isUnclear, tokenAmount, localAmount: amount, tokenText, localText: typed }
}
