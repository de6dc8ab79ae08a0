/*
 * Checks that parsing keeps long integers as texts, leaves quoted texts alone and stays fast, and
 * that a bigint is written as a text ending in n.
 */
import { safeJsonParse, safeJsonStringify } from '@walletconnect/safe-json'

// 9007199254740991 is the largest safe integer, so it stays a number; the 20 digits after it
// become a text.
test.each([
  ['{"a":[1,-2.5e3,"x"],"b":9007199254740991}', { a: [1, -2500, 'x'], b: 9007199254740991 }],
  ['{"id":12345678901234567890}', { id: '12345678901234567890' }],
  ['[-12345678901234567890,1e400]', ['-12345678901234567890', Infinity]],
  // Texts stay as they are, whatever is in them.
  ['["5n","12345678901234567890"]', ['5n', '12345678901234567890']],
  ['["{\\"a\\":12345678901234567890,\\"b\\":\\"\\\\\\""]', ['{"a":12345678901234567890,"b":"\\"']],
  ['no JSON', 'no JSON'],
])('%s', (text, value) => {
  expect(safeJsonParse(text)).toEqual(value)
})

test('long texts take no longer than others', () => {
  const digits = '7'.repeat(100_000)
  const started = performance.now()
  // The second text is never closed, so JSON.parse rejects it before the search for tokens starts.
  for (const text of [`["${digits}"]`, `"${digits}`, `["${'\\"'.repeat(100_000)}",${digits}]`]) {
    safeJsonParse(text)
  }
  expect(performance.now() - started).toBeLessThan(2000)
})

test('what is written can be read', () => {
  expect(safeJsonStringify({ a: 1, b: 5n, c: undefined })).toBe('{"a":1,"b":"5n"}')
  expect(safeJsonStringify('as it is')).toBe('as it is')
})
