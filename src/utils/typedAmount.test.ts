import { readTypedAmount } from 'src/utils/typedAmount'

const english = { decimalSeparator: '.', groupSeparator: ',' }
const german = { decimalSeparator: ',', groupSeparator: '.' }
const french = { decimalSeparator: ',', groupSeparator: '\u202f' }
const swiss = { decimalSeparator: '.', groupSeparator: '\u2019' }

/** Key by key, into a field that shows what was understood. */
const type = (keys: string, separators: typeof english) =>
  [...keys].reduce((shown, key) => readTypedAmount(shown + key, shown, separators) ?? shown, '')

const point = (digits: string | null) => digits?.replace(',', '.') ?? null

describe.each(Object.entries({ english, german, french, swiss }))('on a %s device', (_, device) => {
  test.each([
    ['1.5', '1.5'],
    ['1,5', '1.5'],
    [',5', '.5'],
    ['1.000', '1.000'],
    ['1,000', '1.000'],
    ['1,2.3', '1.23'],
    ['1x2', '12'],
  ])('%s, typed, is %s', (keys, amount) => {
    expect(point(type(keys, device))).toBe(amount)
  })

  test.each([
    ['1.5', '1.5'],
    ['1,5', '1.5'],
    ['0.125', '0.125'],
    ['0,125', '0.125'],
    ['1,000.50', '1000.50'],
    ['1.000,50', '1000.50'],
    ['1 000', '1000'],
    ['1\u202f000,5', '1000.5'],
    ['1’000.125', '1000.125'],
    ['12,34,567.8', '1234567.8'],
    ['1.234.567', '1234567'],
    [' 1,234,567\n', '1234567'],
    ['1,234,5', null],
    ['1 0', null],
    ['1.2.3', null],
    ['1,00.5', null],
    ['1.5 CELO', null],
    ['-1.5', null],
  ])('%s, pasted, is %s', (text, amount) => {
    expect(point(readTypedAmount(text, '', device))).toBe(amount)
    expect(point(readTypedAmount(text, `1${device.decimalSeparator}5`, device))).toBe(amount)
  })

  test('what the device itself writes stays when it is edited', () => {
    const { decimalSeparator: decimal, groupSeparator: group } = device
    const read = (text: string, previous: string) => readTypedAmount(text, previous, device)
    expect(read(`1${group}2345`, `1${group}234`)).toBe('12345')
    expect(read(`1${group}23`, `1${group}234`)).toBe('123')
    expect(read(`1${group}234,`, `1${group}234`)).toBe(`1234${decimal}`)
    expect(read('1,500', `1${decimal}50`)).toBe(`1${decimal}500`) // the mark is shown as it was typed
    expect(read(`1${group}234${decimal}`, `1${group}234${decimal}5`)).toBe(`1234${decimal}`)
  })
})

test.each([
  ['1,000', english, '1000'],
  ['1.000', english, '1.000'],
  ['1.000', german, '1000'],
  ['1,000', german, '1,000'],
  ['1.000', french, null],
  ['1,000', swiss, null],
])('%s, pasted on %j, is %s', (text, device, amount) => {
  expect(readTypedAmount(text, '', device)).toBe(amount)
})
