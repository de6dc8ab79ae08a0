import { encodePins, findWeakPins } from 'scripts/pinBlocklist'
import { getCachedPin, setCachedPin } from 'src/pincode/PasswordCache'
import { PinBlocklist } from 'src/pincode/PinBlocklist'
import { isPinValid } from 'src/pincode/pinRules'
import { weakPins } from 'src/pincode/weakPins'

test.each([
  ['000001', true],
  ['112233', true],
  ['012345', true],
  ['12345', false],
  ['1234567', false],
  ['12345a', false],
  ['12345 ', false],
  ['٣٣٣٤٤٤', false],
  ['000000', false],
  ['999999', false],
  ['123456', false],
  ['654321', false],
])('%s may be chosen: %s', (pin, isValid) => {
  expect(isPinValid(pin)).toBe(isValid)
})

test('the list holds the weakest PINs of the rules that it was made from, and finds each', () => {
  const made = findWeakPins()
  expect(encodePins(made.keys())).toBe(weakPins)

  const blocklist = new PinBlocklist()
  expect(blocklist.size()).toBe(34_757)
  for (let pin = 0; pin < 1_000_000; pin += 7) {
    const text = String(pin).padStart(6, '0')
    if (blocklist.contains(text) !== made.has(text)) throw new Error(`Wrong about ${text}`)
  }
  for (const [weak, strong] of [
    ['250785', '853911'],
    ['010203', '730461'],
  ]) {
    expect([blocklist.contains(weak!), blocklist.contains(strong!)]).toEqual([true, false])
  }
  for (const text of ['-1', '1000001', 'abc', '']) {
    expect(() => blocklist.contains(text)).toThrow('failed to parse integer')
  }
})

test('a PIN is remembered for five minutes after it was last given', () => {
  jest.useFakeTimers()
  setCachedPin('default', '112233')
  jest.advanceTimersByTime(299_999)
  expect(getCachedPin('default')).toBe('112233')
  jest.advanceTimersByTime(1)
  expect(getCachedPin('default')).toBeNull()

  const now = Date.now()
  setCachedPin('default', '112233')
  jest.advanceTimersByTime(1e7)
  jest.setSystemTime(now) // somebody sets the phone's clock back
  expect(getCachedPin('default')).toBeNull()
  jest.useRealTimers()
})
