/*
 * Checks the schemas by one table. Each row has a name, a schema, pairs of a value sent and the
 * value given for it, and values that must be refused.
 */
import { checked, type Schema } from 'src/api/checked'
import * as s from 'src/api/schemas'
import * as v from 'valibot'

const ADDRESS = `0x${'Ab'.repeat(20)}`

// The refused values sit at different bounds: "1e999999" has too many digits in its exponent for
// the pattern, while 100 nines pass the pattern and fail the check on size. `JSON.parse` makes
// `__proto__` an own key, which a literal wouldn't.
test.each<[string, Schema<unknown>, [unknown, unknown][], unknown[]]>([
  [
    'amount',
    s.amount,
    [
      ['1.50', '1.5'],
      [1e-7, '0.0000001'],
    ],
    ['abc', '', '-1', '0x10', '1e999999', '1e-999', 'Infinity', '9'.repeat(100), null],
  ],
  ['name', s.shortText, [['Swap \u202eknab\u2069', 'Swap knab']], ['x'.repeat(257), 1]],
  ['units', s.units, [[12, '12']], ['1.5', '1e3', '-1', 2 ** 60, '9'.repeat(79)]],
  ['time', s.time, [[1700000000000, 1700000000000]], [-1, 9e15, '1700000000000']],
  [
    'web address',
    s.webAddress,
    [['https://a.example/b?c', 'https://a.example/b?c']],
    ['javascript:alert(1)//https://a.example', ' https://a.example', 'https://', 'data:,a'],
  ],
  [
    'token id',
    s.tokenId,
    [[`base-mainnet:${ADDRESS}`, `base-mainnet:${ADDRESS.toLowerCase()}`]],
    ['moon-mainnet:native', 'constructor:native', 'base-mainnet:0x12', 'base-mainnet'],
  ],
  [
    'list',
    s.listOf(s.units, 'balance'),
    [
      [['1', null, 'abc'], ['1']],
      [[], []],
    ],
    [[null], {}],
  ],
  [
    'record',
    s.recordOf(s.units, 'balance'),
    [[JSON.parse('{"a":"1","b":{},"__proto__":"2"}'), { a: '1' }]],
    [[], { message: 'Internal error' }, null],
  ],
  [
    'optional fields',
    v.object({ a: s.maybe(s.units), b: s.ifValid(s.units) }),
    [
      [{}, {}],
      [{ a: null, b: 'abc' }, {}],
    ],
    [{ a: 'abc' }],
  ],
])('%s', (_, schema, taken, refused) => {
  // `toEqual` ignores fields that are undefined, so `{ a: undefined }` counts as `{}`.
  for (const [value, given] of taken) expect(checked(schema, value, 'value')).toEqual(given)
  // Collecting what wrongly passes makes a failure show the values themselves.
  expect(refused.filter((value) => v.is(schema, value))).toEqual([])
})
