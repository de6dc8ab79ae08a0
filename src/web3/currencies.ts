/** What can be bought and sold for money. */
export enum CiCoCurrency {
  CELO = 'CELO',
  cUSD = 'cUSD',
  cEUR = 'cEUR',
  cREAL = 'cREAL',
  ETH = 'ETH',
}

/** The three currencies of the wallet's first versions, by the names that stored data still uses. */
export enum Currency {
  Celo = 'cGLD',
  Dollar = 'cUSD',
  Euro = 'cEUR',
}

/** How amounts of these currencies are written. */
export const CURRENCIES: Record<
  Currency,
  { symbol: string; displayDecimals: number; cashTag: string }
> = {
  [Currency.Celo]: { symbol: '', displayDecimals: 3, cashTag: 'CELO' },
  [Currency.Dollar]: { symbol: '$', displayDecimals: 2, cashTag: 'cUSD' },
  [Currency.Euro]: { symbol: '€', displayDecimals: 2, cashTag: 'cEUR' },
}
