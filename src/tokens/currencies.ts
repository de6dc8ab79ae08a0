import BigNumber from 'bignumber.js'
import { usdBalance } from 'src/tokens/facts'
import type { TokenInfo } from 'src/tokens/types'
import { CiCoCurrency, Currency } from 'src/web3/currencies'

const currencyNames: Record<string, Currency> = {
  CELO: Currency.Celo,
  CGLD: Currency.Celo,
  CUSD: Currency.Dollar,
  CEUR: Currency.Euro,
}

export const resolveCurrency = (text: string): Currency | undefined =>
  currencyNames[text.toUpperCase()]

export function resolveCICOCurrency(text: string): CiCoCurrency {
  switch (text.toUpperCase()) {
    case 'CUSD':
      return CiCoCurrency.cUSD
    case 'CEUR':
      return CiCoCurrency.cEUR
    case 'CREAL':
      return CiCoCurrency.cREAL
    default:
      return CiCoCurrency.CELO
  }
}

export function getHigherBalanceCurrency(
  currencies: Currency[],
  tokens: Partial<Record<Currency, TokenInfo>>
): Currency | undefined {
  let highest: Currency | undefined
  let highestValue = new BigNumber(0)
  for (const currency of currencies) {
    const token = tokens[currency]
    const value = token && usdBalance(token)
    if (value?.gt(highestValue)) {
      highest = currency
      highestValue = value
    }
  }
  return highest
}
