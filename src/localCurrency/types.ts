import type { BigNumber } from 'bignumber.js'
import type { LocalCurrencyCode } from 'src/localCurrency/consts'

/** An amount whose value in a local currency is already known. */
export interface LocalAmount {
  value: BigNumber.Value
  currencyCode: LocalCurrencyCode
  exchangeRate: BigNumber.Value
}

export interface MoneyAmount {
  value: BigNumber.Value
  /** One of the wallet's first currencies. Amounts that are only local pass their own code or nothing. */
  currencyCode: string
  localAmount?: LocalAmount | null
}
