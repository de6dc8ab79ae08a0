import BigNumber from 'bignumber.js'
import { locales } from 'src/i18n/locales'
import { deriveAmounts, readLocalText, readTokenText } from 'src/send/amount/amountTexts'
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
    const digits = readTokenText(text.replace('.', format.decimalSeparator), format)!
    const { tokenAmount } = deriveAmounts(
      { ...prices, amountEnteredIn: 'token', digits },
      decimals,
      format
    )
    expect(tokenAmountInSmallestUnit(tokenAmount!, decimals)).toBe(units)
  })

  test.each(['$', 'Fr.', 'B/.'])('so does an amount in %s, with its groups', (symbol) => {
    const format = formatOf(locale, symbol)
    const digits = readLocalText(symbol + (1234567.84).toLocaleString(locale), format)!
    const { tokenAmount } = deriveAmounts(
      { ...prices, amountEnteredIn: 'local', digits },
      6,
      format
    )
    expect(tokenAmountInSmallestUnit(tokenAmount!, 6)).toBe('154320980000')
  })

  test('the other separator is refused in an amount of tokens, not skipped', () => {
    const format = formatOf(locale)
    expect(readTokenText(format.decimalSeparator === ',' ? '1.5' : '1,5', format)).toBeNull()
  })
})
