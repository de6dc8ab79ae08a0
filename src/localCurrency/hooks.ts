import type { BigNumber } from 'bignumber.js'
import { convertDollarsToLocalAmount } from 'src/localCurrency/convert'
import { getLocalCurrencyCode, usdToLocalCurrencyRateSelector } from 'src/localCurrency/selectors'
import { useSelector } from 'src/store/hooks'

export const useLocalCurrencyCode = () => useSelector(getLocalCurrencyCode)

export function useDollarsToLocalAmount(usdAmount: BigNumber.Value | null): BigNumber | null {
  return convertDollarsToLocalAmount(usdAmount, useSelector(usdToLocalCurrencyRateSelector))
}
