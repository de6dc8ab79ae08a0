import BigNumber from 'bignumber.js'
import { formatValueToDisplay } from 'src/components/formatValueToDisplay'
import { translator } from 'src/i18n/translator'

export const sumOf = (amount: BigNumber.Value, symbol: string) =>
  `${formatValueToDisplay(new BigNumber(amount))} ${symbol}`

/** What the PIN confirms: somebody else may have typed the payment, and handed the phone back at the PIN pad. */
export const purposeOf = (
  sum: string,
  payee?: string,
  action: 'confirmTransaction' | 'allow' = 'confirmTransaction'
) => `${translator.t(action)}: ${payee ? `${sum} → ${payee}` : sum}`
