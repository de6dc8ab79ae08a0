import BigNumber from 'bignumber.js'

const MIN_DECIMALS = 2

/** A token amount or its value: two decimals from 1 up, two significant digits below it. */
export function formatValueToDisplay(
  value: BigNumber,
  rounding: BigNumber.RoundingMode = BigNumber.ROUND_HALF_UP
): string {
  const exponent = value.e ?? 0
  const decimals = exponent >= 0 ? MIN_DECIMALS : 1 - exponent
  const text = value.toFormat(decimals, rounding)
  const excessZeros = new RegExp(`0{0,${decimals - MIN_DECIMALS}}$`)
  return text.replace(excessZeros, '')
}

/** What somebody has, or may pay at most: never more than it is, for they may type what they read. */
export const formatBalance = (balance: BigNumber) =>
  formatValueToDisplay(balance, BigNumber.ROUND_DOWN)

/** A worth that was worked out with a rounded price: who has put in 30 has 30, and not 29.999999999999999985. */
export const withoutRemainder = (worth: BigNumber) => worth.decimalPlaces(12)
