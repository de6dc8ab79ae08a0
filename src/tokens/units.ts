import BigNumber from 'bignumber.js'

/** An amount in whole tokens, as the state holds it. */
export const inWholeTokens = (smallestUnits: BigNumber.Value, decimals: number): string =>
  new BigNumber(smallestUnits).shiftedBy(-decimals).toFixed()

export const tokenAmountInSmallestUnit = (amount: BigNumber, decimals: number): string =>
  amount.shiftedBy(decimals).toFixed(0, BigNumber.ROUND_HALF_UP)
