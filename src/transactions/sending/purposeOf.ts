import type BigNumber from 'bignumber.js'
import { formatValueToDisplay } from 'src/components/formatValueToDisplay'
import { translator } from 'src/i18n/translator'

/** What the PIN confirms: somebody else may have typed the payment, and handed the phone back at the PIN pad. */
export const purposeOf = (amount: BigNumber, symbol: string, payee: string) =>
  `${translator.t('confirmTransaction')}: ${formatValueToDisplay(amount)} ${symbol} → ${payee}`
