import { useRef } from 'react'
import { Platform, type TextInputSelectionChangeEvent } from 'react-native'
import { numberSeparators } from 'src/platform/deviceLocales'
import {
  type AmountFormat,
  type ChangedField,
  digitsOf,
  markAmount,
  readAmount,
  showAmount,
} from 'src/utils/typedAmount'

/** The text of a field that holds these digits, and how it follows what the user does to it. */
export function useTypedAmount(
  digits: string,
  onChange: ((digits: string) => void) | undefined,
  limits: Pick<AmountFormat, 'decimals' | 'currency'>
) {
  const lastRead = useRef('')
  const selection = useRef<ChangedField['selection']>(undefined)
  const format = { ...numberSeparators(), ...limits }
  const shown = markAmount(digits, format)

  return {
    text: showAmount(shown, format),
    onChangeText: (text: string) => {
      const before = { shown, lastRead: lastRead.current, selection: selection.current }
      lastRead.current = readAmount(text, before, format)
      selection.current = undefined
      onChange?.(digitsOf(lastRead.current, format))
    },
    onSelectionChange: ({ nativeEvent }: TextInputSelectionChangeEvent) => {
      const selected = nativeEvent.selection
      const keep = () => {
        selection.current = selected
      }
      // Android gives a selection up right before it pastes over it.
      if (Platform.OS === 'android') setTimeout(keep)
      else keep()
    },
  }
}
