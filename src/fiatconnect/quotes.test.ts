import BigNumber from 'bignumber.js'
import { getDisplayAmounts } from 'src/fiatconnect/review/getDisplayAmounts'
import * as slice from 'src/fiatconnect/slice'
import type {
  CachedFiatAccountUse,
  FiatConnectProviderInfo,
  FiatConnectQuoteResponse,
  FiatConnectQuoteSuccess,
  QuoteTerms,
} from 'src/fiatconnect/types'
import { normalizeFiatConnectQuotes } from 'src/fiatExchanges/quotes/normalizeQuotes'
import { CICOFlow } from 'src/fiatExchanges/types'
import { asTokenInfo, localToken } from 'testing/tokens'

const { CashIn, CashOut } = CICOFlow
const token = { ...asTokenInfo(localToken('CELO')), priceUsd: new BigNumber(2) }
const provider = { id: 'bank', apiKey: 'SECRET' } as FiatConnectProviderInfo

const offering = (...schemas: string[]) => ({
  fiatAccountSchemas: schemas.map((fiatAccountSchema) => ({
    fiatAccountSchema,
    allowedValues: {},
  })),
})
const requiring = (...schemas: string[]) => ({
  kycRequired: true,
  kycSchemas: schemas.map((kycSchema) => ({ kycSchema, allowedValues: {} })),
})
const answer = (changes: Partial<FiatConnectQuoteSuccess> = {}, terms: Partial<QuoteTerms> = {}) =>
  ({
    ok: true,
    provider,
    quote: { quoteId: 'q', fiatAmount: '1', cryptoAmount: '1', ...terms },
    kyc: { kycRequired: false, kycSchemas: [] },
    fiatAccount: { BankAccount: offering('AccountNumber') },
    ...changes,
  }) as FiatConnectQuoteSuccess
const quoteOf = (response: FiatConnectQuoteSuccess, flow = CashOut) =>
  normalizeFiatConnectQuotes(flow, [response], token.tokenId)[0]!

test.each<[string, FiatConnectQuoteResponse, string[]]>([
  ['a refusal', { ok: false, provider, error: 'GeoNotSupported' }, []],
  [
    'an unknown type of account beside known ones',
    answer({
      fiatAccount: {
        DuniaWallet: offering('MobileMoney'),
        BankAccount: offering('Abacus', 'IBANNumber', 'AccountNumber'),
        MobileMoney: offering('MobileMoney'),
      },
    }),
    ['Bank,IBANNumber,', 'FiatConnectMobileMoney,MobileMoney,'],
  ],
  ['only an unknown schema', answer({ fiatAccount: { BankAccount: offering('Abacus') } }), []],
  ['only an unknown identity check', answer({ kyc: requiring('Palm') }), []],
  [
    'a known identity check among them',
    answer({ kyc: requiring('Palm', 'PersonalDataAndDocuments') }),
    ['Bank,AccountNumber,PersonalDataAndDocuments'],
  ],
])('an answer with %s', (_, response, expected) => {
  const quotes = normalizeFiatConnectQuotes(CashOut, [response], token.tokenId)
  expect(
    quotes.map((it) => [it.getPaymentMethod(), it.getFiatAccountSchema(), it.getKycSchema()].join())
  ).toEqual(expected)
})

test("a quote that is written down leaves out its provider's API key", () => {
  expect(JSON.stringify({ params: { quote: quoteOf(answer()) } })).not.toContain('SECRET')
})

test.each([
  ['0', '3600', 'LESS_THAN_ONE_HOUR'],
  ['3600', '3601', 'X_TO_Y_HOURS 1 2'],
  [undefined, '86400', 'LESS_THAN_X_HOURS 24'],
  ['7000', '7200', 'LESS_THAN_X_HOURS 2'],
  ['0', '90000', 'LESS_THAN_X_DAYS 2'],
  ['3600', '345600', 'X_TO_Y_DAYS 1 4'],
  ['3600', undefined, 'X_TO_Y_DAYS 1 3'],
  ['7200', '3600', 'X_TO_Y_DAYS 1 3'],
  ['soon', 'later', 'X_TO_Y_DAYS 1 3'],
])(
  '%s to %s seconds at a bank are %s',
  (settlementTimeLowerBound, settlementTimeUpperBound, told) => {
    const BankAccount = {
      ...offering('IBANNumber'),
      settlementTimeLowerBound,
      settlementTimeUpperBound,
    }
    const estimation = quoteOf(answer({ fiatAccount: { BankAccount } })).getTimeEstimation()
    expect(Object.values(estimation).join(' ')).toBe(told)
  }
)

test.each([
  [CashIn, '12', '1.2'],
  [CashOut, '120', '12'],
])('the fee of a %s is stated in what the user pays with', (flow, inFiat, inCrypto) => {
  const quote = quoteOf(answer({}, { fee: '12' }), flow)
  expect(`${quote.getFeeInFiat('5', token)} ${quote.getFeeInCrypto('5', token)}`).toBe(
    `${inFiat} ${inCrypto}`
  )
})

// Received, total, fee, total without the fee, rate
test.each([
  [CashIn, { fiatAmount: '100', cryptoAmount: '49', fee: '2' }, '0.01', '49,100,2,98,2'],
  [CashIn, { fiatAmount: '100', cryptoAmount: '50' }, '0', '50,100,0,100,2'],
  [CashOut, { fiatAmount: '19', cryptoAmount: '10', fee: '0.5' }, '0.01', '19,10.01,0.51,9.5,2'],
  [CashOut, { fiatAmount: '20', cryptoAmount: '10' }, '0', '20,10,,10,2'],
  [CashOut, { fiatAmount: '0', cryptoAmount: '1', fee: '1' }, '0', '0,1,1,0,0'],
])('the review of a %s of %j with a network fee of %s', (flow, terms, networkFee, shown) => {
  const amounts = getDisplayAmounts({
    flow,
    normalizedQuote: quoteOf(answer({}, terms), flow),
    networkFee: new BigNumber(networkFee),
    tokenInfo: token,
  })
  expect(Object.values(amounts).join()).toBe(shown)
})

describe('the state', () => {
  const reduced = (...actions: Parameters<typeof slice.reducer>[1][]) =>
    actions.reduce(slice.reducer, slice.initialState)
  const use = (fiatAccountId: string, flow = CashOut) =>
    ({ providerId: 'bank', fiatAccountId, flow }) as CachedFiatAccountUse

  test('keeps each use of an account once, the latest first', () => {
    const uses = [use('a'), use('b'), use('a', CashIn), use('a')]
    expect(reduced(...uses.map(slice.fiatAccountUsed)).cachedFiatAccountUses).toEqual([
      use('a'),
      use('a', CashIn),
      use('b'),
    ])
  })
})
