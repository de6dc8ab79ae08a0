import BigNumber from 'bignumber.js'

type Value = BigNumber.Value | null | undefined

const isMissing = (value: Value): value is null | undefined => value === null || value === undefined

export function convertCurrencyToLocalAmount(amount: Value, exchangeRate: Value): BigNumber | null {
  return isMissing(amount) || isMissing(exchangeRate)
    ? null
    : new BigNumber(amount).times(exchangeRate)
}

export function convertLocalAmountToCurrency(amount: Value, exchangeRate: Value): BigNumber | null {
  return isMissing(amount) || isMissing(exchangeRate)
    ? null
    : new BigNumber(amount).div(exchangeRate)
}

export const convertDollarsToLocalAmount = convertCurrencyToLocalAmount
export const convertLocalAmountToDollars = convertLocalAmountToCurrency

/** No chain counts finer than 18 decimal places. */
export function convertToMaxSupportedPrecision(amount: BigNumber): BigNumber {
  return amount.decimalPlaces(18, BigNumber.ROUND_UP)
}
