/*
 * Holds the lookups of callingCodes.ts against an example mobile number for each region, composed
 * of calling code and national digits, then against texts that must be refused.
 */
import examples from 'libphonenumber-js/examples.mobile.json'
import {
  getCountryCodeFromRegionCode,
  isE164Number,
  regionOfE164Number,
} from 'src/utils/callingCodes'
import { getRegionCode } from 'src/utils/phoneNumbers'

test('the short table and the full rules agree on a number of each country', () => {
  const numbers = Object.entries(examples).map(
    ([region, national]) => `${getCountryCodeFromRegionCode(region)}${national}`
  )
  expect(numbers.filter((number) => !isE164Number(number))).toEqual([])
  expect(numbers.map(regionOfE164Number)).toEqual(numbers.map(getRegionCode))
})

// "+1415555267" is a digit short, and without its plus a number matches no region at all.
test.each(['', '+', '4155552671', '+1 415 555 2671', '+1415555267', '+11234567890', '+9991234567'])(
  '"%s" is no number in international form',
  (text) => expect(isE164Number(text)).toBe(false)
)
