import { type Ref, useState } from 'react'
import { Platform, type StyleProp, type TextStyle, type ViewStyle } from 'react-native'
import TextInput, { type TextInputHandle } from 'src/components/TextInput'
import { Colors } from 'src/styles/colors'

interface Props {
  inputValue: string
  onInputChange: (text: string) => void
  inputRef?: Ref<TextInputHandle>
  style?: StyleProp<ViewStyle>
  inputStyle?: StyleProp<TextStyle>
  autoFocus?: boolean
  placeholder?: string
  editable?: boolean
  accessibilityLabel?: string
  testID?: string
}

/** One line for an amount, with the decimal keypad. What may be typed is up to its owner. */
export default function AmountInput({
  inputValue,
  onInputChange,
  inputRef,
  placeholder = '0',
  testID = 'AmountInput',
  ...inputProps
}: Props) {
  // Android shows the part around the caret, and of a long number the beginning matters.
  const [caret, setCaret] = useState<number | undefined>(0)
  const placesCaret = Platform.OS === 'android' && caret !== undefined
  return (
    <TextInput
      {...inputProps}
      ref={inputRef}
      value={inputValue}
      placeholder={placeholder}
      placeholderTextColor={Colors.gray3}
      keyboardType="decimal-pad"
      autoComplete="off"
      testID={testID}
      selection={placesCaret ? { start: caret, end: caret } : undefined}
      onChangeText={(text) => {
        setCaret(undefined)
        onInputChange(text)
      }}
      onSelectionChange={() => setCaret(undefined)}
      onFocus={() => setCaret(inputValue.length)}
      onBlur={() => setCaret(0)}
    />
  )
}
