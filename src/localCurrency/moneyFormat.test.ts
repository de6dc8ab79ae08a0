import BigNumber from 'bignumber.js'
import { formatValueToDisplay } from 'src/components/formatValueToDisplay'
import { LocalCurrencyCode } from 'src/localCurrency/consts'
import {
  getCentAwareMoneyDisplay,
  getExchangeRateDisplayValue,
  getFeeDisplayValue,
  getLocalCurrencyDisplayValue,
  getMoneyDisplayValue,
  getNetworkFeeDisplayValue,
  roundDown,
  roundUp,
} from 'src/localCurrency/moneyFormat'
import { Currency } from 'src/web3/currencies'

const writtenWith = (decimalSeparator: string, groupSeparator: string) =>
  BigNumber.config({
    EXPONENTIAL_AT: 1e9,
    FORMAT: { decimalSeparator, groupSeparator, groupSize: 3 },
  })

beforeEach(() => writtenWith('.', ','))

const preciseFee = (value: string) => getNetworkFeeDisplayValue(value, true)
const celo = (value: string) => getMoneyDisplayValue(value, Currency.Celo)
const withSymbol = (value: string) => getMoneyDisplayValue(value, Currency.Dollar, true)
const euros = (value: string) => getLocalCurrencyDisplayValue(value, LocalCurrencyCode.EUR, true)
const token = (value: string) => formatValueToDisplay(new BigNumber(value))

test.each<[(value: string) => string, string, string]>([
  [getMoneyDisplayValue, '0', '0.00'],
  [getMoneyDisplayValue, '0.0005', '<0.001'],
  [getMoneyDisplayValue, '0.001', '0.001'],
  [getMoneyDisplayValue, '0.0049', '0.004'],
  [getMoneyDisplayValue, '0.0099', '0.009'],
  [getMoneyDisplayValue, '0.00999', '0.010'],
  [getMoneyDisplayValue, '0.01', '0.01'],
  [getMoneyDisplayValue, '1.9999', '2.00'],
  [getMoneyDisplayValue, '1.9995', '1.99'],
  [getMoneyDisplayValue, '1234.5678', '1,234.56'],
  [withSymbol, '0.0005', '<$0.001'],
  [withSymbol, '12.345', '$12.34'],
  [celo, '0.0005', '<0.001'],
  [celo, '1.23456', '1.234'],
  [euros, '1234567.891', '€1,234,567.89'],
  [euros, '0.0005', '€0.00'],
  [getCentAwareMoneyDisplay, '1500', '1500'],
  [getCentAwareMoneyDisplay, '1500.5', '1,500.50'],
  [getCentAwareMoneyDisplay, '12.345', '12.34'],
  [getFeeDisplayValue, '0', '0'],
  [getFeeDisplayValue, '0.0001', '0.001'],
  [getFeeDisplayValue, '0.12345', '0.1235'],
  [getNetworkFeeDisplayValue, '0', '<0.001'],
  [getNetworkFeeDisplayValue, '0.0005', '<0.001'],
  [getNetworkFeeDisplayValue, '0.0012345', '0.002'],
  [preciseFee, '0.0000005', '<0.000001'],
  [preciseFee, '0.0001234', '0.000124'],
  [preciseFee, '0.0005', '0.0005'],
  [preciseFee, '0.0012345', '0.002'],
  [getExchangeRateDisplayValue, '1234.56789', '1,234.5679'],
  [getExchangeRateDisplayValue, '1.5', '1.5'],
  [token, '1234.567', '1,234.57'],
  [token, '12', '12.00'],
  [token, '0.5', '0.50'],
  [token, '0.0123', '0.012'],
  [token, '0.01', '0.01'],
  [token, '0.0999', '0.10'],
  [token, '0.00999', '0.01'],
  [token, '0.995', '1.00'],
  [token, '0.000012345', '0.000012'],
  [token, '0.000001', '0.000001'],
  [token, '0', '0.00'],
  // Beyond what a binary float can hold.
  [token, '123456789012345678.005', '123,456,789,012,345,678.01'],
  [getMoneyDisplayValue, '9007199254740993.1', '9,007,199,254,740,993.10'],
])('%p writes %s as %s', (format, value, text) => {
  expect(format(value)).toBe(text)
})

test('amounts follow the separators of the device', () => {
  writtenWith(',', '.')
  expect(token('1234.5')).toBe('1.234,50')
  expect(getNetworkFeeDisplayValue('0.0005')).toBe('<0,001')
  expect(getCentAwareMoneyDisplay('1500')).toBe('1500')
})

test('the tolerance forgives the last digit in both directions', () => {
  expect(roundDown('0.0299999', 2, 1).toFixed()).toBe('0.03')
  expect(roundDown('0.0299999').toFixed()).toBe('0.02')
  expect(roundUp('0.0300001', 2, 1).toFixed()).toBe('0.03')
  expect(roundUp('0.0300001').toFixed()).toBe('0.04')
})
