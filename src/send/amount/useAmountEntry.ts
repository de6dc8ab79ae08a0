import type BigNumber from 'bignumber.js'
import { useState } from 'react'
import { usdToLocalCurrencyRateSelector } from 'src/localCurrency/selectors'
import { type AmountEntry, deriveAmounts } from 'src/send/amount/amountTexts'
import type { AmountEnteredIn } from 'src/send/types'
import { useSelector } from 'src/store/hooks'
import { useTokenInfo } from 'src/tokens/hooks'
import type { TokenInfo } from 'src/tokens/types'
import { asDigits } from 'src/utils/typedAmount'

/** The chosen token, and an amount of it in two fields of which the one typed in last leads. */
export function useAmountEntry(firstToken: TokenInfo) {
  const [token, setToken] = useState(firstToken)
  const priceUsd = useTokenInfo(token.tokenId)?.priceUsd ?? null
  const usdToLocalRate = useSelector(usdToLocalCurrencyRateSelector)
  const [entry, setEntry] = useState<AmountEntry>({
    amountEnteredIn: 'token',
    typed: '',
    priceUsd,
    usdToLocalRate,
  })

  const [isMaximum, setIsMaximum] = useState(false)

  const enter = (amountEnteredIn: AmountEnteredIn, typed: string, isAll = false) => {
    setIsMaximum(isAll)
    setEntry({ amountEnteredIn, typed, priceUsd, usdToLocalRate })
  }

  const amounts = deriveAmounts(entry, token.decimals)
  return {
    token,
    amountEnteredIn: entry.amountEnteredIn,
    /** Nothing was typed since the maximum was entered. */
    isMaximum,
    ...amounts,
    onTokenAmountInputChange: (typed: string) => enter('token', typed),
    onLocalAmountInputChange: (typed: string) => enter('local', typed),
    enterMaximum: (maximum: BigNumber) => enter('token', asDigits(maximum), true),
    chooseToken: (chosen: TokenInfo) => {
      setToken(chosen)
      setEntry({ ...entry, priceUsd: chosen.priceUsd, usdToLocalRate })
    },
  }
}
