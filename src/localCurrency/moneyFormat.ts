import BigNumber from 'bignumber.js'
import { type LocalCurrencyCode, LocalCurrencySymbol } from 'src/localCurrency/consts'
import { CURRENCIES, Currency } from 'src/web3/currencies'

/**
 * Cuts a value towards zero. With a tolerance it is first rounded that many places further out, so that
 * 1.9999 of a token, which is what fees leave of 2, still reads 2.00.
 */
export function roundDown(value: BigNumber.Value, decimals = 2, tolerance = 0): BigNumber {
  return withTolerance(value, decimals, tolerance).decimalPlaces(decimals, BigNumber.ROUND_DOWN)
}

export function roundUp(value: BigNumber.Value, decimals = 2, tolerance = 0): BigNumber {
  return withTolerance(value, decimals, tolerance).decimalPlaces(decimals, BigNumber.ROUND_UP)
}

function withTolerance(value: BigNumber.Value, decimals: number, tolerance: number) {
  const exact = new BigNumber(value)
  return tolerance ? exact.decimalPlaces(decimals + tolerance, BigNumber.ROUND_HALF_DOWN) : exact
}

/** An amount of one of the wallet's first currencies. */
export function getMoneyDisplayValue(
  value: BigNumber.Value,
  currency: Currency = Currency.Dollar,
  includeSymbol = false,
  tolerance = 1
): string {
  const { displayDecimals, symbol } = CURRENCIES[currency]
  const shownSymbol = includeSymbol ? symbol : ''
  const amount = new BigNumber(value)
  const isMoney = currency !== Currency.Celo

  const threshold = new BigNumber(10).pow(-(isMoney ? displayDecimals + 1 : displayDecimals))
  if (amount.gt(0) && amount.lt(threshold)) {
    return `<${shownSymbol}${threshold.toFixed()}`
  }
  const isTiny = isMoney && amount.gt(0) && amount.lt(new BigNumber(10).pow(-displayDecimals))
  const decimals = isTiny ? displayDecimals + 1 : displayDecimals
  return shownSymbol + roundDown(amount, decimals, tolerance).toFormat(decimals)
}

export function getLocalCurrencyDisplayValue(
  value: BigNumber.Value,
  currency: LocalCurrencyCode,
  includeSymbol = false,
  tolerance = 1
): string {
  const symbol = includeSymbol ? LocalCurrencySymbol[currency] : ''
  return symbol + roundDown(value, 2, tolerance).toFormat(2)
}

/** Shows cents only when there are any. */
export function getCentAwareMoneyDisplay(value: BigNumber.Value): string {
  const amount = new BigNumber(value)
  return amount.isInteger() ? amount.toFixed(0) : roundDown(amount).toFormat(2)
}

/** For `CurrencyDisplay`, as the next one. Screens write their fees with `FeeAmount`. */
export function getFeeDisplayValue(value: BigNumber.Value | null | undefined): string {
  if (value === null || value === undefined) {
    return ''
  }
  const fee = new BigNumber(value)
  return fee.isZero() ? '0' : BigNumber.max(fee, SMALLEST_FEE).decimalPlaces(4).toFormat()
}

const SMALLEST_FEE = new BigNumber('0.001')
const SMALLEST_PRECISE_FEE = new BigNumber('0.000001')

/** Never shows a fee as less than it is. */
export function getNetworkFeeDisplayValue(value: BigNumber.Value, precise = false): string {
  const fee = new BigNumber(value)
  const smallest = precise ? SMALLEST_PRECISE_FEE : SMALLEST_FEE
  if (fee.lt(smallest)) {
    return `<${smallest.toFormat()}`
  }
  return roundUp(fee, fee.lt(SMALLEST_FEE) ? 6 : 3).toFormat()
}

export function getExchangeRateDisplayValue(value: BigNumber.Value): string {
  return new BigNumber(value).decimalPlaces(4).toFormat()
}
