import BigNumber from 'bignumber.js'
import type { AmountEnteredIn } from 'src/send/types'
import { convertLocalToTokenAmount, convertTokenToLocalAmount } from 'src/tokens/convert'
import { parseInputAmount } from 'src/utils/text'
import { moneyDigits, readTypedMoney } from 'src/utils/typedAmount'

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
  /** As `readTypedAmount` gives tokens, and `readTypedMoney` money; empty for nothing. */
  typed: string
  priceUsd: BigNumber | null
  usdToLocalRate: string | null
}

/**
 * What has been typed into the local currency's field, which held `previous`.
 * @param typed what had been typed by then, unless the token's field led.
 */
export function readLocalText(
  text: string,
  previous: string,
  format: AmountFormat,
  typed?: string
): string {
  // The symbol is cut off before the digits are read: some have a point, as "Fr." and "B/." do.
  const { localSymbol } = format
  const hasSymbol = (shown: string) => shown.startsWith(localSymbol)
  const bare = (shown: string) => (hasSymbol(shown) ? shown.slice(localSymbol.length) : shown)
  // The symbol goes when all is replaced.
  const isNew = !previous || (hasSymbol(previous) && !hasSymbol(text))
  return isNew
    ? readTypedMoney(bare(text), '', format)
    : readTypedMoney(bare(text), bare(previous), format, typed)
}

/** An amount as it would be typed. */
export const digitsOf = (amount: BigNumber, { decimalSeparator }: AmountFormat) =>
  amount.toFixed().replace('.', decimalSeparator)

function localTextOf(digits: string, { localSymbol, groupSeparator }: AmountFormat) {
  const group = (whole: string) => whole.replace(/\B(?=(\d{3})+$)/g, groupSeparator)
  return digits && localSymbol + digits.replace(/^\d+/, group)
}

/** Both amounts and the texts of both fields. An amount is null when it is none, or a price is missing for it. */
export function deriveAmounts(
  { amountEnteredIn, typed, priceUsd, usdToLocalRate }: AmountEntry,
  tokenDecimals: number,
  format: AmountFormat
) {
  const { decimalSeparator } = format
  const digits = amountEnteredIn === 'local' ? moneyDigits(typed, decimalSeparator) : typed
  const parsed = parseInputAmount(digits, decimalSeparator)
  const amount = parsed.isNaN() ? null : parsed
  const isUnclear = !amount
  const prices = { tokenInfo: { priceUsd }, usdToLocalRate }
  if (amountEnteredIn === 'token') {
    const localAmount = convertTokenToLocalAmount({ ...prices, tokenAmount: amount })
    const localDigits = localAmount?.gt(0)
      ? localAmount.toFixed(LOCAL_DECIMALS, BigNumber.ROUND_HALF_UP).replace('.', decimalSeparator)
      : ''
    return {
      isUnclear,
      tokenAmount: amount,
      localAmount,
      tokenText: typed,
      localText: localTextOf(localDigits, format),
    }
  }
  const tokenAmount = convertLocalToTokenAmount({ ...prices, localAmount: amount })
  const tokenText = tokenAmount?.gt(0)
    ? digitsOf(tokenAmount.decimalPlaces(tokenDecimals, BigNumber.ROUND_HALF_UP), format)
    : ''
  const localText = digits === null ? format.localSymbol + typed : localTextOf(digits, format)
  return { isUnclear, tokenAmount, localAmount: amount, tokenText, localText }
}
