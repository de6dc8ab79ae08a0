import { useState } from 'react'
import { getLocalCurrencySymbol, usdToLocalCurrencyRateSelector } from 'src/localCurrency/selectors'
import { numberSeparators } from 'src/platform/deviceLocales'
import {
  type AmountEntry,
  deriveAmounts,
  digitsOf,
  readLocalText,
  readTokenText,
} from 'src/send/amount/amountTexts'
import type { AmountEnteredIn } from 'src/send/types'
import { useSelector } from 'src/store/hooks'
import { useTokenInfo } from 'src/tokens/hooks'
import type { TokenInfo } from 'src/tokens/types'

/** The chosen token, and an amount of it in two fields of which the one typed in last leads. */
export function useAmountEntry(firstToken: TokenInfo) {
  const [token, setToken] = useState(firstToken)
  const priceUsd = useTokenInfo(token.tokenId)?.priceUsd ?? null
  const usdToLocalRate = useSelector(usdToLocalCurrencyRateSelector)
  const localSymbol = useSelector(getLocalCurrencySymbol) || '$'
  const format = { ...numberSeparators(), localSymbol }
  const [entry, setEntry] = useState<AmountEntry>({
    amountEnteredIn: 'token',
    digits: '',
    priceUsd,
    usdToLocalRate,
  })

  const enter = (amountEnteredIn: AmountEnteredIn, digits: string | null) => {
    if (digits !== null) setEntry({ amountEnteredIn, digits, priceUsd, usdToLocalRate })
  }

  return {
    token,
    format,
    amountEnteredIn: entry.amountEnteredIn,
    ...deriveAmounts(entry, token.decimals, format),
    onTokenAmountInputChange: (text: string) => enter('token', readTokenText(text, format)),
    onLocalAmountInputChange: (text: string) => enter('local', readLocalText(text, format)),
    enterBalance: () => enter('token', digitsOf(token.balance, format)),
    chooseToken: (chosen: TokenInfo) => {
      setToken(chosen)
      setEntry({ ...entry, priceUsd: chosen.priceUsd, usdToLocalRate })
    },
  }
}
