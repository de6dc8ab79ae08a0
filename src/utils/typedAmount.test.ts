import { moneyDigits, readTypedAmount, readTypedMoney } from 'src/utils/typedAmount'

const english = { decimalSeparator: '.', groupSeparator: ',' }
const german = { decimalSeparator: ',', groupSeparator: '.' }
const french = { decimalSeparator: ',', groupSeparator: '\u202f' }
const swiss = { decimalSeparator: '.', groupSeparator: '\u2019' }

/** Key by key, into a field that shows what was understood. */
const type = (keys: string, separators: typeof english) =>
  [...keys].reduce((shown, key) => readTypedAmount(shown + key, shown, separators), '')

/** Null for what the wallet doesn't take for an amount. */
const point = (digits: string | null) =>
  digits !== null && /^\d*([.,]\d*)?$/.test(digits) ? digits.replace(',', '.') : null

describe.each(Object.entries({ english, german, french, swiss }))('on a %s device', (_, device) => {
  test.each([
    ['1.5', '1.5'],
    ['1,5', '1.5'],
    [',5', '0.5'],
    ['1.000', '1.000'],
    ['1,000', '1.000'],
    ['1,,5', '1.5'],
    ['1\u066b5', '1.5'],
    ['1\u066c000', '1000'],
    ['12 500,5', '12500.5'],
    ['1\u2019000', '1000'],
    ['1,2.3', null],
    ['1.000,5', null],
    ['12/5', null],
    ['12·5', null],
    ['12 5', null],
    ['12-5', null],
    ['1e5', null],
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
    ['1\u066c000\u066b125', '1000.125'],
    ['12,34,567.8', '1234567.8'],
    ['1.234.567', '1234567'],
    [' 1,234,567\n', '1234567'],
    ['1,234,5', null],
    ['1 0', null],
    ['12/5', null],
    ['fifty', null],
    ['1,5…', null],
    ['1.2.3', null],
    ['1,00.5', null],
    ['1.5 CELO', null],
    ['-1.5', null],
  ])('%s, pasted, is %s', (text, amount) => {
    expect(point(readTypedAmount(text, '', device))).toBe(amount)
    expect(point(readTypedAmount(text, `1${device.decimalSeparator}5`, device))).toBe(amount)
  })

  test('what the device itself writes stays when it is edited', () => {
    const { decimalSeparator: decimal } = device
    const read = (text: string, previous: string) => readTypedAmount(text, previous, device)
    expect(read('1234,', '1234')).toBe(`1234${decimal}`)
    expect(read('1,500', `1${decimal}50`)).toBe(`1${decimal}500`) // the mark is shown as it was typed
    expect(read('1.234', '1234')).toBe(`1${decimal}234`)
    expect(read(`1234${decimal}`, `1234${decimal}5`)).toBe(`1234${decimal}`)
  })
})

test.each([
  ['1,000', english, '1000'],
  ['1.000', english, '1.000'],
  ['1.000', german, '1000'],
  ['1,000', german, '1,000'],
  ['1.000', french, '1.000'],
  ['1,000', swiss, '1,000'],
])('%s, pasted on %j, is %s', (text, device, amount) => {
  expect(readTypedAmount(text, '', device)).toBe(amount)
})

/** A field of money as the wallet shows it, with what was typed into it. */
function moneyField(device: typeof english) {
  const { decimalSeparator, groupSeparator } = device
  let typed = ''
  const field = {
    get text() {
      const digits = moneyDigits(typed, decimalSeparator)
      const group = (whole: string) => whole.replace(/\B(?=(\d{3})+$)/g, groupSeparator)
      return digits?.replace(/^\d+/, group) ?? typed
    },
    get amount() {
      return point(moneyDigits(typed, decimalSeparator))
    },
    change(text: string) {
      typed = readTypedMoney(text, field.text, device, typed)
    },
    replace(text: string) {
      typed = readTypedMoney(text, '', device)
    },
    type(keys: string) {
      for (const key of keys) field.change(field.text + key)
    },
  }
  return field
}

describe.each(Object.entries({ english, german, french, swiss }))(
  'money on a %s device',
  (_, device) => {
    test.each([
      ['1.5', '1.5'],
      ['1,50', '1.50'],
      [',5', '0.5'],
      ['1,000', '1000'],
      ['1.000', '1000'],
      ['1 000', '1000'],
      ['1’000.5', '1000.5'],
      ['1,000.50', '1000.50'],
      ['1.000,50', '1000.50'],
      ['1.000.50', '1000.50'], // from a keyboard with one mark
      ['1.234.567,89', '1234567.89'],
      ['12,34,567.8', '1234567.8'],
      ['1\u066c000\u066b5', '1000.5'],
      ['1\u060c000', '1000'],
      ['12/5', null],
      ['12·5', null],
      ['12 50', null],
      ['12:50', null],
    ])('%s is %s, typed and pasted', (text, amount) => {
      const [typed, pasted] = [moneyField(device), moneyField(device)]
      typed.type(text)
      expect(typed.amount).toBe(amount)
      pasted.change(text)
      expect(pasted.amount).toBe(amount)
    })

    test.each([
      ['0.125', '0.12'],
      ['1000.505', '1000.50'],
      ['1,000.505', '1000.50'],
      ['1.000,505', '1000.50'],
      ['1\u066b505', '1.50'],
    ])('a third decimal of %s is not taken', (text, amount) => {
      const [typed, pasted] = [moneyField(device), moneyField(device)]
      typed.type(text)
      expect(typed.amount).toBe(amount)
      pasted.change(text)
      expect(pasted.amount).toBeNull()
    })

    test('a mark can be put between the digits of a thousand and more', () => {
      const { decimalSeparator: decimal, groupSeparator: group } = device
      for (const mark of '.,') {
        const field = moneyField(device)
        field.type('150000')
        expect(field.text).toBe(`150${group}000`)
        field.change(`150${group}0${mark}00`)
        expect(field.text).toBe(`1${group}500${decimal}00`)
        field.change(`1${group}500${decimal}000`)
        expect(field.text).toBe(`1${group}500${decimal}00`)
      }
    })

    test('typing goes on behind thousands, and a key taken back was never pressed', () => {
      for (const mark of [',', '.', ' ']) {
        const field = moneyField(device)
        field.type(`1${mark}0000`)
        const isSeen = mark === device.groupSeparator || mark === ' '
        expect(field.amount).toBe(isSeen ? '10000' : null) // to others it is 1 with four decimals
      }
      const slip = moneyField(device)
      slip.type('25.500')
      expect(slip.amount).toBe('25500')
      slip.change(slip.text.slice(0, -1))
      expect(slip.amount).toBe('25.50')
    })

    test('an amount pasted over another one is not taken for its shortened digits', () => {
      for (const mark of '.,') {
        const field = moneyField(device)
        field.type('1500')
        field.replace(`1${mark}50`)
        expect(field.amount).toBe('1.50')
      }
    })

    test('a sign that went in by mistake is taken out, and nothing else with it', () => {
      const field = moneyField(device)
      field.type('1500/')
      expect(field.amount).toBeNull()
      field.change(field.text.slice(0, -1))
      expect(field.amount).toBe('1500')
    })

    test('the mark of an amount that the wallet has worked out is known', () => {
      const shown = `3${device.decimalSeparator}00`
      const read = (text: string) => moneyDigits(readTypedMoney(text, shown, device), '.')
      expect(read(`${shown}0`)).toBe('3.00')
      expect(read(shown.slice(0, -1))).toBe('3.0')
    })
  }
)
