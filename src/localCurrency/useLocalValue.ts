import type BigNumber from 'bignumber.js'
import { formatValueToDisplay } from 'src/components/formatValueToDisplay'
import { useDollarsToLocalAmount } from 'src/localCurrency/hooks'
import { getLocalCurrencySymbol } from 'src/localCurrency/selectors'
import { useSelector } from 'src/store/hooks'

/** US dollars as they are shown in the user's currency: "--" without the figure or an exchange rate. */
export function useLocalValue(
  usd: BigNumber.Value | undefined,
  format: (value: BigNumber) => string = formatValueToDisplay
) {
  const localCurrencySymbol = useSelector(getLocalCurrencySymbol)
  const amount = useDollarsToLocalAmount(usd ?? null)
  const localCurrencyAmount = amount?.isFinite() ? format(amount) : '--'
  return {
    localCurrencySymbol,
    localCurrencyAmount,
    text: `${localCurrencySymbol}${localCurrencyAmount}`,
  }
}
