import {
  normalizeExternalProviders,
  quotesByReceiveAmountComparator,
} from 'src/fiatExchanges/quotes/normalizeQuotes'
import { CICOFlow, type ExternalProvider, PaymentMethod } from 'src/fiatExchanges/types'
import {
  filterLegacyMobileMoneyProviders,
  getProviderSelectionAnalyticsData,
} from 'src/fiatExchanges/utils'
import { networkConfig } from 'src/web3/networkConfig'
import { asTokenInfo, madeUpToken } from 'testing/tokens'

jest.mock('src/i18n/translator', () => ({ translator: { t: (key: string) => key } }))

const { Bank, Card } = PaymentMethod
const { CashIn, CashOut } = CICOFlow
const token = asTokenInfo(madeUpToken('TWO'))

const provider = (name: string, fields: Partial<ExternalProvider>): ExternalProvider => ({
  name,
  paymentMethods: [Card, Bank],
  cashIn: true,
  cashOut: true,
  restricted: false,
  unavailable: false,
  ...fields,
})
const offer = (returnedAmount?: number | string, fiatFee?: number) => ({
  paymentMethod: Card,
  digitalAsset: 'TWO',
  returnedAmount,
  fiatFee,
})
const simplexQuote = {
  wallet_id: 'w',
  fiat_money: { total_amount: 20.3, base_amount: 20.1, currency: 'USD' },
  digital_money: { amount: 9.5, currency: 'TWO' },
}
const ranked = (flow: CICOFlow, ...input: ExternalProvider[]) =>
  normalizeExternalProviders({ flow, input, tokenId: token.tokenId, tokenSymbol: 'TWO' }).sort(
    quotesByReceiveAmountComparator
  )

test.each<[string, CICOFlow, Partial<ExternalProvider>, PaymentMethod[]]>([
  ['an empty list of quotes', CashIn, { quote: [] }, [Card, Bank]],
  ['no quotes at all', CashIn, {}, []],
  ['a single quote', CashIn, { quote: offer(1) }, [Card]],
  ['a restriction', CashIn, { quote: [offer(1)], restricted: true }, []],
  ['an outage', CashIn, { quote: [], unavailable: true }, []],
  ['no purchases', CashIn, { quote: [offer(1)], cashIn: false }, []],
  ['no sales', CashOut, { quote: [offer(1)], cashOut: false }, []],
])('a provider with %s, in %s', (_, flow, fields, methods) => {
  const quotes = ranked(flow, provider('Shop', fields))
  expect(quotes.map((quote) => quote.getPaymentMethod())).toEqual(methods)
})

test.each([
  [CashIn, 'Ten Simplex Nine Zero'],
  [CashOut, 'Ten Nine Zero Simplex'],
])(
  'in %s the offers that give most come first, and those without an amount last',
  (flow, order) => {
    const quotes = ranked(
      flow,
      provider('Simplex', { quote: simplexQuote }),
      provider('Zero', { quote: offer(0) }),
      provider('Nine', { quote: offer('9') }),
      provider('Ten', { quote: offer('10') })
    )
    expect(quotes.map((quote) => quote.getProviderId()).join(' ')).toBe(order)
  }
)

test('a fee is exact, and in tokens only while the rate is known', () => {
  const [quote] = ranked(CashIn, provider('Simplex', { quote: simplexQuote }))
  expect(quote!.getFeeInFiat('4', token)?.toFixed()).toBe('0.2')
  expect(quote!.getFeeInCrypto('4', token)?.toFixed()).toBe('0.025')
  expect(quote!.getFeeInCrypto(null, token)).toBeNull()
})

test('a fee of nothing is the lowest, and of two such the one shown first', () => {
  const normalizedQuotes = ranked(
    CashIn,
    provider('Unknown', { quote: offer(4) }),
    provider('Dear', { quote: offer(3, 1) }),
    provider('Free', { quote: offer(2, 0) }),
    provider('Also free', { quote: offer(1, 0) })
  )
  expect(
    getProviderSelectionAnalyticsData({
      normalizedQuotes,
      usdToLocalRate: '1',
      tokenInfo: token,
      coinbasePayAvailable: true,
      centralizedExchanges: [
        { name: 'A', link: '' },
        { name: 'B', link: '' },
      ],
      transferCryptoAmount: 5,
      cryptoType: 'TWO',
    })
  ).toMatchObject({
    lowestFeeProvider: 'Free',
    lowestFeeCryptoAmount: 0,
    totalOptions: 6,
    paymentMethodsAvailable: { Card: true, Coinbase: true, Bank: false, MobileMoney: false },
  })
})

const { celoTokenId, cusdTokenId } = networkConfig
test.each([
  [CashIn, 'PH', cusdTokenId, true],
  [CashIn, 'KE', cusdTokenId, false],
  [CashIn, 'KE', celoTokenId, true],
  [CashOut, 'PH', cusdTokenId, false],
  [CashIn, null, cusdTokenId, false],
  [CashIn, 'KE', token.tokenId, false],
])('a local shop in %s, for %s and %s, is listed: %s', (flow, country, tokenId, isListed) => {
  const shop = {
    name: 'Shop',
    cusd: { cashIn: true, cashOut: false, url: '', countries: ['PH'] },
    celo: { cashIn: false, cashOut: false, url: '', countries: ['KE'] },
  }
  expect(filterLegacyMobileMoneyProviders([shop], flow, country, tokenId)).toEqual(
    isListed ? [shop] : []
  )
})
