import BigNumber from 'bignumber.js'
import { useState } from 'react'
import { usdToLocalCurrencyRateSelector } from 'src/localCurrency/selectors'
import type { AmountEnteredIn } from 'src/send/types'
import { useSelector } from 'src/store/hooks'
import { convertLocalToTokenAmount, convertTokenToLocalAmount } from 'src/tokens/convert'
import { useTokenInfo } from 'src/tokens/hooks'
import type { TokenInfo } from 'src/tokens/types'
import { amountOf, asDigits, fitDigits } from 'src/utils/typedAmount'

/** What was typed last, and the prices of that moment: an amount doesn't move while it is looked at. */
interface AmountEntry {
  amountEnteredIn: AmountEnteredIn
  typed: string
  /** Nothing was typed since the maximum was entered. */
  isMaximum: boolean
  priceUsd: BigNumber | null
  usdToLocalRate: string | null
}

/** The chosen token, and an amount of it in two fields of which the one typed in last leads. */
export function useAmountEntry(firstToken: TokenInfo) {
  const [chosen, setChosen] = useState(firstToken)
  // As the wallet knows it now: another payment may have just changed what there is of it.
  const token = useTokenInfo(chosen.tokenId) ?? chosen
  const { priceUsd } = token
  const usdToLocalRate = useSelector(usdToLocalCurrencyRateSelector)
  const entryOf = (amountEnteredIn: AmountEnteredIn, typed: string, isMaximum = false) => ({
    amountEnteredIn,
    typed,
    isMaximum,
    priceUsd,
    usdToLocalRate,
  })
  const [entry, setEntry] = useState<AmountEntry>(entryOf('token', ''))

  return {
    token,
    amountEnteredIn: entry.amountEnteredIn,
    isMaximum: entry.isMaximum,
    ...deriveAmounts(
      {
        ...entry,
        // One that lacked then, as on a slow connection, fills in.
        priceUsd: entry.priceUsd ?? priceUsd,
        usdToLocalRate: entry.usdToLocalRate ?? usdToLocalRate,
      },
      token.decimals
    ),
    onTokenAmountInputChange: (typed: string) => setEntry(entryOf('token', typed)),
    onLocalAmountInputChange: (typed: string) => setEntry(entryOf('local', typed)),
    enterMaximum: (maximum: BigNumber) => setEntry(entryOf('token', asDigits(maximum), true)),
    chooseToken: (next: TokenInfo) => {
      setChosen(next)
      const typed =
        entry.amountEnteredIn === 'token' ? fitDigits(entry.typed, next.decimals) : entry.typed
      setEntry({ ...entry, typed, priceUsd: next.priceUsd, usdToLocalRate })
    },
  }
}

/** Why something that was typed comes to no tokens. */
type Lack = 'amount' | 'price' | 'rate'

/** Both amounts and the texts of both fields. An amount is null when it is none, or a price is missing for it. */
export function deriveAmounts(
  { amountEnteredIn, typed, priceUsd, usdToLocalRate }: AmountEntry,
  tokenDecimals: number
) {
  const parsed = amountOf(typed)
  const amount = parsed.isNaN() ? null : parsed
  const prices = { tokenInfo: { priceUsd }, usdToLocalRate }
  // Less than the token can be divided into isn't paid.
  const divide = (tokens: BigNumber | null) =>
    tokens?.decimalPlaces(tokenDecimals, BigNumber.ROUND_DOWN) ?? null
  const findLack = (tokens: BigNumber | null): Lack | undefined => {
    if (!amount?.gt(0) || tokens?.gt(0)) return undefined
    if (tokens) return 'amount'
    return priceUsd?.gt(0) ? 'rate' : 'price'
  }
  if (amountEnteredIn === 'token') {
    const tokenAmount = divide(amount)
    const localAmount = convertTokenToLocalAmount({ ...prices, tokenAmount })
    const localText = localAmount?.gt(0) ? asDigits(localAmount, 2) : ''
    return { tokenAmount, localAmount, tokenText: typed, localText, lack: findLack(tokenAmount) }
  }
  const tokenAmount = divide(convertLocalToTokenAmount({ ...prices, localAmount: amount }))
  const tokenText = tokenAmount?.gt(0) ? asDigits(tokenAmount) : ''
  return {
    tokenAmount,
    localAmount: amount,
    tokenText,
    localText: typed,
    lack: findLack(tokenAmount),
  }
}
