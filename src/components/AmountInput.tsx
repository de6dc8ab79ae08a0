import { type ReactNode, type Ref, useRef, useState } from 'react'
import { Platform, type StyleProp, StyleSheet, type TextStyle, type ViewStyle } from 'react-native'
import TextInput, { type TextInputHandle } from 'src/components/TextInput'
import { textLength, textScale } from 'src/platform/textScaling'
import { Colors } from 'src/styles/colors'

interface Props {
  inputValue: string
  /** @param previous the text that was changed: none when all of it was selected, and so replaced. */
  onInputChange?: (text: string, previous: string) => void
  inputRef?: Ref<TextInputHandle>
  style?: StyleProp<ViewStyle>
  inputStyle: StyleProp<TextStyle>
  autoFocus?: boolean
  placeholder?: string
  editable?: boolean
  showClearButton?: boolean
  rightElement?: ReactNode
  accessibilityLabel?: string
  testID?: string
}

/**
 * One line for an amount, with the decimal keypad. What may be typed is up to its owner. In a row that wraps, a
 * long amount takes a line of its own, and one that is too long even for that gets smaller: none is ever cut.
 */
export default function AmountInput({
  inputValue,
  onInputChange,
  inputRef,
  style,
  inputStyle,
  placeholder = '0',
  testID = 'AmountInput',
  ...inputProps
}: Props) {
  // Android shows the part around the caret, and of a long number the beginning matters.
  const [caret, setCaret] = useState<number | undefined>(0)
  const isFocused = useRef(false)
  const isAllSelected = useRef(false)
  const placesCaret = Platform.OS === 'android' && caret !== undefined
  const [room, setRoom] = useState(0)
  const { fontSize = 0 } = StyleSheet.flatten(inputStyle)
  const width = widthOf(inputValue || placeholder)
  const fitting = room ? Math.min(fontSize, room / textScale() / width) : fontSize
  return (
    <TextInput
      {...inputProps}
      ref={inputRef}
      style={[
        styles.field,
        { flexBasis: textLength(Math.max(SHORTEST, width * fontSize + CLEAR_BUTTON)) },
        style,
      ]}
      inputStyle={[inputStyle, { fontSize: fitting }]}
      value={inputValue}
      placeholder={placeholder}
      placeholderTextColor={Colors.gray3}
      keyboardType="decimal-pad"
      autoComplete="off"
      testID={testID}
      selection={placesCaret ? { start: caret, end: caret } : undefined}
      onLayout={({ nativeEvent }) => setRoom(nativeEvent.layout.width)}
      isRewritten
      onChangeText={(text) => {
        setCaret(undefined)
        onInputChange?.(text, isAllSelected.current ? '' : inputValue)
        isAllSelected.current = false
      }}
      onSelectionChange={({ nativeEvent: { selection } }) => {
        if (isFocused.current) setCaret(undefined)
        // Two taps select the digits without the currency's symbol.
        isAllSelected.current =
          selection.start <= inputValue.search(/\d/) && selection.end === inputValue.length
      }}
      onFocus={() => {
        isFocused.current = true
        setCaret(inputValue.length)
      }}
      onBlur={() => {
        isFocused.current = false
        setCaret(0)
      }}
    />
  )
}

/** In points. */
const SHORTEST = 96
/** With the gap before it. */
const CLEAR_BUTTON = 28

/** In sizes of the font, with a little room for the caret. */
const widthOf = (amount: string) =>
  [...amount].reduce((sum, character) => sum + (/[.,\s]/.test(character) ? 0.34 : 0.7), 0.1)

const styles = StyleSheet.create({
  field: { flex: undefined, flexGrow: 1, maxWidth: '100%' },
})
