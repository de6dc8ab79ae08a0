import { render } from '@testing-library/react'

test('on phones every text and input grows to twice its size at most, unless it says otherwise', () => {
  const largest = jest.fn((_: { maxFontSizeMultiplier?: number }) => null)
  // As the phones' toolkit hands its parts out: each when it is asked for.
  jest.doMock('react-native', () => ({
    get Text() {
      return largest
    },
    get TextInput() {
      return largest
    },
  }))
  const { capTextScaling }: typeof import('./textScaling') = require('./textScaling.tsx')
  capTextScaling()

  const { Text, TextInput } = require('react-native') as typeof import('react-native')
  render(
    <>
      <Text style={{ fontSize: 16 }} />
      <TextInput />
      <Text style={{ fontSize: 16 }} maxFontSizeMultiplier={1} />
    </>
  )
  expect(largest.mock.calls.map(([props]) => props.maxFontSizeMultiplier)).toEqual([2, 2, 1])
})
