import { fireEvent, render, screen } from '@testing-library/react'
import type { ComponentProps } from 'react'
import ValidatedTextInput from 'src/components/ValidatedTextInput'
import { ValidatorKind } from 'src/components/validateInput'

type Settings = Pick<
  ComponentProps<typeof ValidatedTextInput>,
  'validator' | 'numberOfDecimals' | 'decimalSeparator'
>
const phone: Settings = { validator: ValidatorKind.Phone }
const decimal: Settings = {
  validator: ValidatorKind.Decimal,
  numberOfDecimals: 2,
  decimalSeparator: ',',
}

test.each<[string, Settings, string, string, string | undefined]>([
  ['the calling code stays, with its plus', phone, '', '+49 151 2345', '+49 151 2345'],
  ['a plain number stays', phone, '', '151 2345', '151 2345'],
  ['a letter between digits stays', phone, '151', '151x2', '151x2'],
  ['a change that comes to nothing is not reported', phone, '151', 'x151', undefined],
  ['a sign between digits stays', decimal, '12', '12/5', '12/5'],
  ['a keyboard has the other separator', decimal, '1', '1.', '1,'],
  ['a text with it is pasted', decimal, '', '1.5', '1.5'],
  ['thousands are marked', decimal, '', '1.234,5', '1234,5'],
  ['a decimal has so many places', decimal, '1,23', '1,234', undefined],
])('%s', (_name, settings, value, typed, reported) => {
  const onChangeText = jest.fn()
  render(<ValidatedTextInput {...settings} value={value} onChangeText={onChangeText} />)
  fireEvent.change(screen.getByRole('textbox'), { target: { value: typed } })
  expect(onChangeText.mock.calls).toEqual(reported === undefined ? [] : [[reported]])
})
