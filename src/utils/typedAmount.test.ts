import { numberSeparators } from 'src/platform/deviceLocales'
import { plainDigits } from 'src/utils/latinDigits'
import { type AmountFormat, amountOf, readAmount, showAmount } from 'src/utils/typedAmount'

const use = (language: string) =>
  jest.spyOn(navigator, 'languages', 'get').mockReturnValue([language])
afterEach(() => jest.restoreAllMocks())

function paste(text: string, details: Partial<AmountFormat> = {}) {
  const format = { ...numberSeparators(), ...details }
  const amount = amountOf(readAmount(text, { digits: '' }, format))
  return amount.isNaN() ? null : amount.toNumber()
}

// Digits of other scripts have become ours by then: the text field sees to it.
test.each([
  'ar-EG',
  'fa',
  'hi',
  'mr',
  'en-IN',
  'en-US',
  'de',
  'de-CH',
  'es-ES',
  'fr',
  'pt-PT',
  'sv',
])('an amount as people write it in %s is taken for what it is', (language) => {
  use(language)
  const write = (amount: number) =>
    plainDigits(amount.toLocaleString(language, { minimumFractionDigits: 2 }))
  expect(paste(write(1234567.8))).toBe(1234567.8)
  expect(paste(`Fr.${write(1234567.8)}`, { currency: ['Fr.', 'CHF'] })).toBe(1234567.8)
  expect(paste(write(0.125))).toBe(0.125)
})

const euros = { currency: ['€', 'EUR'], decimals: 2 }
test.each<[string, string, number | null, number | null]>([
  ['de', '12,50 €', null, 12.5],
  ['de', 'EUR 12.500', null, 12500],
  ['de', '12.500', null, null],
  ['de', '1,999', 1.999, 1.99],
  ['de', 'KES 500', null, null],
  ['fr', '12 500', 12500, 12500], // no space stands before decimals
  ['fr', '12.5', null, null],
  ['fr', '12\u202f500,5\u00a0€', null, 12500.5],
  ['de-CH', "1'000.5", 1000.5, 1000.5],
  ['en-US', '.5', 0.5, 0.5],
  ['en-US', '0,500', null, null],
  ['en-US', '1,00.5', null, null],
  ['en-US', '1.2.3', null, null],
  ['en-US', '-1.5', null, null],
  ['en-US', '1e5', null, null],
  ['en-US', 'fifty', null, null],
  ['en-US', '1.5 CELO', null, null],
])('in %s %s, pasted, is %s tokens or %s of money', (language, text, tokens, money) => {
  use(language)
  expect([paste(text), paste(text, euros)]).toEqual([tokens, money])
})

test.each([
  ['en-US', '1000000', '1,000,000'],
  ['en-US', '12,5', '12.5'],
  ['en-US', '3040<<5', '305'],
  ['en-US', '1,000', '1,000', 0],
  ['de', '1.000,5', '1.000,', 0],
  ['de', '1000000.5', '1.000.000,5'],
  ['de', '1000.505', '1.000,50'],
  ['de', '.525', '0,52'],
])(
  'in %s a phone that shows nothing of it yet takes %s for %s',
  (language, keys, written, decimals = 2) => {
    use(language)
    const format = { ...numberSeparators(), ...euros, decimals }
    for (const lag of [1, 2, 3, 10]) {
      let [text, field] = ['', { digits: '', typed: '' }]
      for (const [index, key] of [...keys].entries()) {
        text = key === '<' ? text.slice(0, -1) : text + key
        field = { digits: readAmount(text, field, format), typed: text }
        if (index % lag === 0) text = showAmount(field.digits, format)
      }
      expect(showAmount(field.digits, format)).toBe(written)
    }
  }
)
