import { useRef } from 'react'
import type { TextInputSelectionChangeEvent } from 'react-native'
import { numberSeparators } from 'src/platform/deviceLocales'
import { type AmountFormat, type Field, readAmount, showAmount } from 'src/utils/typedAmount'

/** The text of a field that holds these digits, and how it follows what the user does to it. */
export function useTypedAmount(
  digits: string,
  onChange: ((digits: string) => void) | undefined,
  limits: Pick<AmountFormat, 'decimals' | 'currency'>
) {
  const last = useRef<Field['last']>(undefined)
  const selection = useRef<Field['selection']>(undefined)
  const format = { ...numberSeparators(), ...limits }

  return {
    text: showAmount(digits, format),
    onChangeText: (text: string) => {
      const field = { digits, selection: selection.current, last: last.current }
      last.current = { text, digits: readAmount(text, field, format) }
      selection.current = undefined
      onChange?.(last.current.digits)
    },
    onSelectionChange: ({ nativeEvent }: TextInputSelectionChangeEvent) => {
      const selected = nativeEvent.selection
      // Android gives a selection up right before it pastes over it.
      setTimeout(() => {
        selection.current = selected
      })
    },
  }
}
