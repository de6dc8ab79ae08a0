import type BigNumber from 'bignumber.js'
import type { TokenInfo } from 'src/tokens/types'

interface Conversion {
  tokenInfo?: Pick<TokenInfo, 'priceUsd'>
  usdToLocalRate: BigNumber.Value | null
}

/** Null when the price or the rate is missing, or when nothing can be bought because the price is 0. */
export function convertLocalToTokenAmount({
  localAmount,
  tokenInfo,
  usdToLocalRate,
}: Conversion & { localAmount?: BigNumber | null }): BigNumber | null {
  const priceUsd = tokenInfo?.priceUsd
  return localAmount && usdToLocalRate && priceUsd && !priceUsd.isZero()
    ? localAmount.div(usdToLocalRate).div(priceUsd)
    : null
}

export function convertTokenToLocalAmount({
  tokenAmount,
  tokenInfo,
  usdToLocalRate,
}: Conversion & { tokenAmount?: BigNumber | null }): BigNumber | null {
  const priceUsd = tokenInfo?.priceUsd
  return tokenAmount && usdToLocalRate && priceUsd
    ? tokenAmount.times(priceUsd).times(usdToLocalRate)
    : null
}
