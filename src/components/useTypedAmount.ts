import { useLayoutEffect, useRef } from 'react'
import type { TextInputSelectionChangeEvent } from 'react-native'
import { numberSeparators } from 'src/platform/deviceLocales'
import { type AmountFormat, changeField, type Field, showAmount } from 'src/utils/typedAmount'

/** The text of a field that holds these digits, and how it follows what the user does to it. */
export function useTypedAmount(
  digits: string,
  onChange: ((digits: string) => void) | undefined,
  limits: Pick<AmountFormat, 'decimals' | 'currency'>
) {
  // On a slow phone several keys may come before the next drawing.
  const field = useRef<Field>({ digits })
  useLayoutEffect(() => {
    if (field.current.digits !== digits) field.current = { digits }
  }, [digits])
  const givingUp = useRef<ReturnType<typeof setTimeout>>(undefined)
  const format = { ...numberSeparators(), ...limits }

  return {
    text: showAmount(digits, format),
    onChangeText: (text: string) => {
      field.current = changeField(text, field.current, format)
      onChange?.(field.current.digits)
    },
    onSelectionChange: ({ nativeEvent }: TextInputSelectionChangeEvent) => {
      const { selection } = nativeEvent
      const { current } = field
      const store = () => {
        current.selection = selection
      }
      clearTimeout(givingUp.current)
      // Android gives a selection up right before it pastes over it.
      if (selection.start === selection.end) givingUp.current = setTimeout(store)
      else store()
    },
  }
}
