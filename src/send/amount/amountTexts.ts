import BigNumber from 'bignumber.js'
import type { AmountEnteredIn } from 'src/send/types'
import { convertLocalToTokenAmount, convertTokenToLocalAmount } from 'src/tokens/utils'
import { parseInputAmount } from 'src/utils/text'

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

/** The digits of a text typed in the token's field; null when it is no amount. */
export const readTokenText = (text: string, format: AmountFormat) => readDigits(text, format)

/** The same for the field of the local currency. */
export function readLocalText(text: string, format: AmountFormat): string | null {
  // The symbol goes first: some have a point of their own, as "Fr." and "B/." do.
  const { localSymbol, groupSeparator } = format
  const bare = text.startsWith(localSymbol) ? text.slice(localSymbol.length) : text
  return readDigits(bare.split(groupSeparator).join(''), format, LOCAL_DECIMALS)
}

function readDigits(text: string, { decimalSeparator }: AmountFormat, mostDecimals = Infinity) {
  const digits = text.startsWith(decimalSeparator) ? `0${text}` : text
  const [whole = '', fraction = '', ...more] = digits.split(decimalSeparator)
  const isAmount = /^\d*$/.test(whole + fraction) && !more.length && fraction.length <= mostDecimals
  return isAmount ? digits : null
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
