import BigNumber from 'bignumber.js'
import { locales } from 'src/i18n/locales'
import {
  type AmountEntry,
  deriveAmounts,
  readLocalText,
  readTokenText,
} from 'src/send/amount/amountTexts'
import { tokenAmountInSmallestUnit } from 'src/tokens/units'

const formatOf = (locale: string, localSymbol = '$') => {
  const parts = new Intl.NumberFormat(locale).formatToParts(1234567.8)
  const find = (type: string) => parts.find((part) => part.type === type)!.value
  return { decimalSeparator: find('decimal'), groupSeparator: find('group'), localSymbol }
}
const prices = { priceUsd: new BigNumber(2), usdToLocalRate: '4' }

describe.each(Object.keys(locales))('with the separators of %s', (locale) => {
  test.each([
    ['1234.000000000000000001', 18, '1234000000000000000001'],
    ['.5', 6, '500000'],
    ['0.0000005', 6, '1'],
    ['0.0000004', 6, '0'],
    ['1000', 6, '1000000000'],
  ])('%s tokens arrive to the last unit', (text, decimals, units) => {
    const format = formatOf(locale)
    const digits = readTokenText(text.replace('.', format.decimalSeparator), '', format)!
    const { tokenAmount } = deriveAmounts(
      { ...prices, amountEnteredIn: 'token', digits },
      decimals,
      format
    )
    expect(tokenAmountInSmallestUnit(tokenAmount!, decimals)).toBe(units)
  })

  test.each(['$', 'Fr.', 'B/.'])('so does an amount in %s, with its groups', (symbol) => {
    const format = formatOf(locale, symbol)
    const digits = readLocalText(symbol + (1234567.84).toLocaleString(locale), '', format)!
    const { tokenAmount } = deriveAmounts(
      { ...prices, amountEnteredIn: 'local', digits },
      6,
      format
    )
    expect(tokenAmountInSmallestUnit(tokenAmount!, 6)).toBe('154320980000')
  })

  test.each(['1.5', '1,5'])('%s, typed in either field, is one and a half', (keys) => {
    const format = formatOf(locale, 'Fr.')
    let entry: AmountEntry = { ...prices, amountEnteredIn: 'token', digits: '' }
    for (const field of ['token', 'local'] as const) {
      entry = { ...entry, amountEnteredIn: field, digits: '' }
      for (const key of keys) {
        const { tokenText, localText } = deriveAmounts(entry, 6, format)
        const digits =
          field === 'token'
            ? readTokenText(tokenText + key, tokenText, format)
            : readLocalText(localText + key, localText, format)
        if (digits !== null) entry = { ...entry, digits } // as the field does
      }
      expect(deriveAmounts(entry, 6, format)[`${field}Amount`]).toEqual(new BigNumber('1.5'))
    }
  })
})
