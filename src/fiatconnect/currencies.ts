import { LocalCurrencyCode } from 'src/localCurrency/consts'
import { CiCoCurrency } from 'src/web3/currencies'

// biome-ignore format: a table
const FIAT_TYPES = [
  'ARS', 'BOB', 'BRL', 'CLP', 'CNY', 'COP', 'EUR', 'FKP', 'GBP', 'GHS', 'GNF', 'GYD', 'INR', 'KES', 'MXN',
  'NGN', 'PAB', 'PEN', 'PHP', 'PYG', 'RWF', 'SRD', 'UGX', 'USD', 'UYU', 'VES', 'XAF', 'XOF', 'ZAR',
] as const

/** All the currencies that the protocol knows. */
export const FIATCONNECT_CURRENCY_TO_WALLET_CURRENCY: Partial<Record<string, LocalCurrencyCode>> =
  Object.fromEntries(FIAT_TYPES.map((type) => [type, LocalCurrencyCode[type]]))

export const convertToFiatConnectFiatCurrency = (code: LocalCurrencyCode): string | undefined =>
  FIAT_TYPES.find((type) => type === code)

/** By the token's symbol. No other token has quotes. */
export const WALLET_CRYPTO_TO_FIATCONNECT_CRYPTO: Partial<Record<string, string>> = {
  [CiCoCurrency.CELO]: 'CELO',
  [CiCoCurrency.cEUR]: 'cEUR',
  [CiCoCurrency.cUSD]: 'cUSD',
  [CiCoCurrency.cREAL]: 'cREAL',
}
