import BigNumber from 'bignumber.js'
import { locales } from 'src/i18n/locales'
import { numberSeparators } from 'src/platform/deviceLocales'
import { deriveAmounts } from 'src/send/amount/useAmountEntry'
import { tokenAmountInSmallestUnit } from 'src/tokens/units'

const entry = {
  amountEnteredIn: 'token',
  isMaximum: false,
  priceUsd: new BigNumber(2),
  usdToLocalRate: '4',
} as const

describe.each(Object.keys(locales))('with the separators of %s', (locale) => {
  beforeEach(() => jest.spyOn(navigator, 'languages', 'get').mockReturnValue([locale]))
  afterEach(() => jest.restoreAllMocks())

  test.each([
    ['1234.000000000000000001', 18, '1234000000000000000001'],
    ['.5', 6, '500000'],
    ['0.0000009', 6, '0'],
    ['1.5', 0, '1'],
    ['1000', 6, '1000000000'],
  ])('%s tokens arrive to the last unit', (text, decimals, units) => {
    const typed = text.replace('.', numberSeparators().decimalSeparator)
    const { tokenAmount } = deriveAmounts({ ...entry, typed }, decimals)
    expect(tokenAmountInSmallestUnit(tokenAmount!, decimals)).toBe(units)
  })
})
