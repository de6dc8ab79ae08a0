import type { BigNumber } from 'bignumber.js'

const MIN_DECIMALS = 2

/** A token amount or its value: two decimals from 1 up, two significant digits below it. */
export function formatValueToDisplay(value: BigNumber): string {
  const exponent = value.e ?? 0
  const decimals = exponent >= 0 ? MIN_DECIMALS : 1 - exponent
  const text = value.toFormat(decimals)
  const excessZeros = new RegExp(`0{0,${decimals - MIN_DECIMALS}}$`)
  return text.replace(excessZeros, '')
}
