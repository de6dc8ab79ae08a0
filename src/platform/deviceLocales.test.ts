/*
 * Checks numberSeparators in two ways: by a whole amount written for a browser's language, and by
 * separators as a phone would report them.
 */
import BigNumber from 'bignumber.js'
import * as Localization from 'expo-localization'
import { numberSeparators } from 'src/platform/deviceLocales'

test.each([
  ['en-US', '1,234,567.50'],
  ['es-419', '1,234,567.50'],
  ['de', '1.234.567,50'],
  ['fr', '1 234 567,50'],
  ['pl', '1 234 567,50'],
  ['ar-EG', '1,234,567.50'],
  ['fa', '1,234,567.50'],
  ['mr', '1,234,567.50'],
])('an amount on a device in %s', (language, expected) => {
  jest.spyOn(navigator, 'languages', 'get').mockReturnValue([language])
  const format = { ...numberSeparators(), groupSize: 3 }
  const written = new BigNumber('1234567.5').toFormat(2, BigNumber.ROUND_DOWN, format)
  // Some languages group with no-break spaces, U+00A0 or U+202F, which look like plain ones;
  // replacing them keeps the expected texts readable.
  expect(written.replaceAll(/[\u00a0\u202f]/g, ' ')).toBe(expected)
})

// Arabic separators don't go with the digits 0 to 9, so both give way to point and comma; the
// Swiss apostrophe stays.
test.each([
  ['Arabic', '\u066b', '\u066c', { decimalSeparator: '.', groupSeparator: ',' }],
  ['Swiss', '.', '\u2019', { decimalSeparator: '.', groupSeparator: '\u2019' }],
])('the separators of a phone in %s', (_, decimalSeparator, digitGroupingSeparator, expected) => {
  const [browser] = Localization.getLocales()
  jest
    .spyOn(Localization, 'getLocales')
    .mockReturnValue([{ ...browser, decimalSeparator, digitGroupingSeparator }])
  expect(numberSeparators()).toEqual(expected)
})
