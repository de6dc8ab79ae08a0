import type BigNumber from 'bignumber.js'
import CurrencyDisplay, { type FormatType } from 'src/components/connected/CurrencyDisplay'
import TokenDisplay from 'src/components/connected/TokenDisplay'
import type { LocalCurrencyCode } from 'src/localCurrency/consts'

interface Props {
  amount: BigNumber.Value
  testID?: string
}

export function CryptoAmount(props: Props & { tokenId: string }) {
  return <TokenDisplay {...props} showLocalAmount={false} />
}

/** An amount that is in the given currency already. */
export function FiatAmount({
  amount: value,
  currency,
  ...props
}: Props & { currency: string; formatType?: FormatType }) {
  const localAmount = { value, currencyCode: currency as LocalCurrencyCode, exchangeRate: 1 }
  return <CurrencyDisplay {...props} amount={{ value, currencyCode: '', localAmount }} />
}
