import usdRates from './data/usdRates.json'

/** How many `to` one `from` buys; nothing when a currency is unknown. */
export function exchangeRate(from: string, to: string): number | undefined {
  const rates = usdRates as Record<string, number | undefined>
  const [fromUsd, toUsd] = [rates[from], rates[to]]
  return fromUsd && toUsd && toUsd / fromUsd
}
