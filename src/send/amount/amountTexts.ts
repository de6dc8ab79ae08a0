import BigNumber from 'bignumber.js'
import type { AmountEnteredIn } from 'src/send/types'
import { convertLocalToTokenAmount, convertTokenToLocalAmount } from 'src/tokens/convert'
import { parseInputAmount } from 'src/utils/text'
import { readTypedAmount } from 'src/utils/typedAmount'

const LOCAL_DECIMALS = 2

/** How this user writes money. */
export interface AmountFormat {
  decimalSeparator: string
  groupSeparator: string
  localSymbol: string
}

/** What was typed last, and the prices of that moment: an amount doesn't move while it is looked at. */
export interface AmountEntry {
  amountEnteredIn: AmountEnteredIn
  /** Digits and perhaps one decimal separator; empty for nothing. */
  digits: string
  priceUsd: BigNumber | null
  usdToLocalRate: string | null
}

/** The digits of a text typed in the token's field, which held `previous`; null when it is no amount. */
export function readTokenText(text: string, previous: string, format: AmountFormat): string | null {
  const digits = readTypedAmount(text, previous, format)
  return digits?.startsWith(format.decimalSeparator) ? `0${digits}` : digits
}

/** The same for the field of the local currency. */
export function readLocalText(text: string, previous: string, format: AmountFormat): string | null {
  // The symbol is cut off before the digits are read: some have a point, as "Fr." and "B/." do.
  const { localSymbol, decimalSeparator } = format
  const bare = (shown: string) =>
    shown.startsWith(localSymbol) ? shown.slice(localSymbol.length) : shown
  const digits = readTokenText(bare(text), bare(previous), format)
  const [, fraction = ''] = digits?.split(decimalSeparator) ?? []
  return fraction.length <= LOCAL_DECIMALS ? digits : null
}

/** An amount as it would be typed. */
export const digitsOf = (amount: BigNumber, { decimalSeparator }: AmountFormat) =>
  amount.toFixed().replace('.', decimalSeparator)

function localTextOf(digits: string, { localSymbol, groupSeparator }: AmountFormat) {
  const group = (whole: string) => whole.replace(/\B(?=(\d{3})+$)/g, groupSeparator)
  return digits && localSymbol + digits.replace(/^\d+/, group)
}

/** Both amounts and the texts of both fields. An amount is null when a price is missing for it. */
export function deriveAmounts(
  { amountEnteredIn, digits, priceUsd, usdToLocalRate }: AmountEntry,
  tokenDecimals: number,
  format: AmountFormat
) {
  const typed = parseInputAmount(digits, format.decimalSeparator)
  const prices = { tokenInfo: { priceUsd }, usdToLocalRate }
  if (amountEnteredIn === 'token') {
    const localAmount = convertTokenToLocalAmount({ ...prices, tokenAmount: typed })
    const localDigits = localAmount?.gt(0)
      ? localAmount
          .toFixed(LOCAL_DECIMALS, BigNumber.ROUND_HALF_UP)
          .replace('.', format.decimalSeparator)
      : ''
    return {
      tokenAmount: typed,
      localAmount,
      tokenText: digits,
      localText: localTextOf(localDigits, format),
    }
  }
  const tokenAmount = convertLocalToTokenAmount({ ...prices, localAmount: typed })
  const tokenText = tokenAmount?.gt(0)
    ? digitsOf(tokenAmount.decimalPlaces(tokenDecimals, BigNumber.ROUND_HALF_UP), format)
    : ''
  return { tokenAmount, localAmount: typed, tokenText, localText: localTextOf(digits, format) }
}
