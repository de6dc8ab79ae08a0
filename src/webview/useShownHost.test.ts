import { act, renderHook } from '@testing-library/react'
import { Platform } from 'react-native'
import { useShownHost } from 'src/webview/useShownHost'

const begins = ['onLoadStart', 'https://bank.example/', false] as const
const ends = ['onLoad', 'https://bank.example/', false] as const

// The thief's page asks for the bank's, and goes on showing itself.
test.each([
  ['ios', 'asked for', [begins], ' '],
  [
    'ios',
    'awaited, while this page reports a step of its own',
    [begins, ['onLoad', begins[1], true]],
    ' ',
  ],
  ['ios', 'there', [begins, ends], 'bank.example'],
  ['android', 'called off', [ends], 'thief.example'],
  ['android', 'there, but still loading', [begins], 'bank.example'],
] as const)(
  '%s: when another page is %s, the host is right or lacks',
  (os, _, events, expected) => {
    jest.replaceProperty(Platform, 'OS', os)
    const { result } = renderHook(useShownHost)
    const tell = (name: 'onLoadStart' | 'onLoad', url: string, loading: boolean) =>
      act(() => result.current.listeners[name]({ nativeEvent: { url, loading } } as never))
    tell('onLoadStart', 'https://thief.example/', false)
    tell('onLoad', 'https://thief.example/', false)
    expect(result.current.host).toBe('thief.example')

    for (const [name, url, loading] of events) tell(name, url, loading)
    expect(result.current.host).toBe(expected)
  }
)
