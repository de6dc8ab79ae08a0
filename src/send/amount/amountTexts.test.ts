import BigNumber from 'bignumber.js'
import { locales } from 'src/i18n/locales'
import { numberSeparators } from 'src/platform/deviceLocales'
import {
  type AmountEntry,
  type AmountFormat,
  deriveAmounts,
  readLocalText,
} from 'src/send/amount/amountTexts'
import { tokenAmountInSmallestUnit } from 'src/tokens/units'
import { latinDigits } from 'src/utils/latinDigits'
import { readTypedAmount } from 'src/utils/typedAmount'

const formatOf = (locale: string, localSymbol = '$') => {
  const parts = new Intl.NumberFormat(locale).formatToParts(1234567.8)
  const find = (type: string) => parts.find((part) => part.type === type)!.value
  return { decimalSeparator: find('decimal'), groupSeparator: find('group'), localSymbol }
}
const prices = { priceUsd: new BigNumber(2), usdToLocalRate: '4' }

/** Key by key, as the fields do. */
function typeInto(field: AmountEntry['amountEnteredIn'], keys: string, format: AmountFormat) {
  const entry: AmountEntry = { ...prices, amountEnteredIn: field, typed: '' }
  for (const key of keys) {
    const { tokenText, localText } = deriveAmounts(entry, 6, format)
    const typed =
      field === 'token'
        ? readTypedAmount(tokenText + key, tokenText, format)
        : readLocalText(localText + key, localText, format, entry.typed)
    entry.typed = typed
  }
  return deriveAmounts(entry, 6, format)
}

describe.each(Object.keys(locales))('with the separators of %s', (locale) => {
  test.each([
    ['1234.000000000000000001', 18, '1234000000000000000001'],
    ['.5', 6, '500000'],
    ['0.0000005', 6, '1'],
    ['0.0000004', 6, '0'],
    ['1000', 6, '1000000000'],
  ])('%s tokens arrive to the last unit', (text, decimals, units) => {
    const format = formatOf(locale)
    const typed = readTypedAmount(text.replace('.', format.decimalSeparator), '', format)
    const { tokenAmount } = deriveAmounts(
      { ...prices, amountEnteredIn: 'token', typed },
      decimals,
      format
    )
    expect(tokenAmountInSmallestUnit(tokenAmount!, decimals)).toBe(units)
  })

  test.each(['$', 'Fr.', 'B/.'])('so does an amount in %s, with its groups', (symbol) => {
    const format = formatOf(locale, symbol)
    const typed = readLocalText(symbol + (1234567.84).toLocaleString(locale), '', format)
    const { tokenAmount } = deriveAmounts({ ...prices, amountEnteredIn: 'local', typed }, 6, format)
    expect(tokenAmountInSmallestUnit(tokenAmount!, 6)).toBe('154320980000')
  })

  test.each(['1.5', '1,5'])('%s, typed in either field, is one and a half', (keys) => {
    const format = formatOf(locale, 'Fr.')
    expect(typeInto('token', keys, format).tokenAmount).toEqual(new BigNumber('1.5'))
    expect(typeInto('local', keys, format).localAmount).toEqual(new BigNumber('1.5'))
  })
})

// Digits of other scripts have become ours by then: the text field sees to it.
test.each(['ar-EG', 'fa', 'hi', 'mr', 'en-IN', 'de-CH', 'es-ES', 'pt-PT', 'sv'])(
  'an amount as people write it in %s is taken for what it is',
  (language) => {
    jest.spyOn(navigator, 'languages', 'get').mockReturnValue([language])
    const format = { ...numberSeparators(), localSymbol: '$' }
    const written = latinDigits((1234567.8).toLocaleString(language, { minimumFractionDigits: 2 }))
    const pasted = readTypedAmount(written, '', format)!
    const entry: AmountEntry = { ...prices, amountEnteredIn: 'token', typed: pasted }
    expect(deriveAmounts(entry, 6, format).tokenAmount?.toFixed()).toBe('1234567.8')
    expect(typeInto('local', written, format).localAmount?.toFixed()).toBe('1234567.8')
  }
)
