import { render } from '@testing-library/react'
import { StyleSheet, type TextProps } from 'react-native'

test('on phones every text and input grows to twice its size at most, unless it says otherwise', () => {
  const largest = jest.fn((_: TextProps) => null)
  // As the phones' toolkit hands its parts out: each when it is asked for.
  jest.doMock('react-native', () => ({
    StyleSheet,
    Platform: { OS: 'android' },
    PixelRatio: { getFontScale: () => 3 },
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
      <Text style={{ fontSize: 16, lineHeight: 24 }} />
      <TextInput />
      <Text style={{ fontSize: 16, lineHeight: 24 }} maxFontSizeMultiplier={1} />
      <Text style={{ fontSize: 16, lineHeight: 24 }} allowFontScaling={false} />
    </>
  )
  expect(largest.mock.calls.map(([props]) => props.maxFontSizeMultiplier)).toEqual([2, 2, 1, 2])
  // Android makes all but the last three times as high.
  const heights = largest.mock.calls.map(([{ style }]) => StyleSheet.flatten(style)?.lineHeight)
  expect(heights).toEqual([16, undefined, 8, 24])
})
