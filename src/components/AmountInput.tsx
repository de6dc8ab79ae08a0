import { type ReactNode, type RefObject, useRef, useState } from 'react'
import { useTranslation } from 'react-i18next'
import {
  Platform,
  type StyleProp,
  StyleSheet,
  type TextStyle,
  View,
  type ViewStyle,
} from 'react-native'
import Text from 'src/components/Text'
import TextInput, { type TextInputHandle } from 'src/components/TextInput'
import { useTypedAmount } from 'src/components/useTypedAmount'
import { LARGEST } from 'src/platform/largestTextScale'
import { textLength, textScale } from 'src/platform/textScaling'
import { Colors } from 'src/styles/colors'
import { typeScale } from 'src/styles/fonts'
import { Spacing } from 'src/styles/styles'
import { amountOf } from 'src/utils/typedAmount'

interface Props {
  /** Digits with at most one decimal separator of this device, or a text that is no amount, as it was pasted. */
  inputValue: string
  onInputChange?: (digits: string) => void
  /** Makes it a field of money, with this sign before the amount. */
  currency?: { symbol: string; code: string }
  /** How many digits may follow the decimal separator. */
  decimals?: number
  inputRef?: RefObject<TextInputHandle | null>
  /** The style of the row, with what stands beside the field. */
  style?: StyleProp<ViewStyle>
  inputStyle: StyleProp<TextStyle>
  autoFocus?: boolean
  placeholder?: string
  editable?: boolean
  showClearButton?: boolean
  rightElement?: ReactNode
  /** Stands before the field. */
  label?: ReactNode
  /** Stands behind the field, or below it where a long amount needs the line. */
  children?: ReactNode
  accessibilityLabel?: string
  testID?: string
}

/**
 * One line for an amount, with the decimal keypad. It reads what is typed, writes it as this device does, and refuses
 * what is no amount. A long amount takes a line of its own, and one that is too long even for that gets smaller: none
 * is ever cut.
 */
export default function AmountInput({
  inputValue,
  onInputChange,
  currency,
  decimals = currency && 2,
  inputRef,
  style,
  inputStyle,
  placeholder = '0',
  editable = true,
  label,
  children,
  testID = 'AmountInput',
  ...inputProps
}: Props) {
  const { t } = useTranslation()
  // Android shows the part around the caret, and of a long number the beginning matters.
  const [caret, setCaret] = useState<number | undefined>(0)
  const isFocused = useRef(false)
  const placesCaret = Platform.OS === 'android' && caret !== undefined
  const [room, setRoom] = useState(0)
  const [signRoom, setSignRoom] = useState(0)

  const { text, onChangeText, onSelectionChange } = useTypedAmount(inputValue, onInputChange, {
    decimals,
    currency: currency && [currency.symbol, currency.code],
  })
  const { fontSize = 0, textAlign } = StyleSheet.flatten(inputStyle)
  const width = widthOf((currency?.symbol ?? '') + (text || placeholder))
  const fitting = room ? Math.min(fontSize, (room + signRoom) / textScale() / width) : fontSize
  const isRefused = editable && amountOf(inputValue).isNaN()
  const textStyle = [inputStyle, { fontSize: fitting }, isRefused && { color: Colors.error }]
  const isAtRight = textAlign === 'right'
  return (
    <View style={style}>
      <View style={styles.row}>
        {label}
        <View
          style={[
            styles.field,
            { flexBasis: textLength(Math.max(SHORTEST, width * fontSize + CLEAR_BUTTON)) },
          ]}
        >
          {currency && (
            <View
              aria-hidden
              style={isAtRight && styles.overInput}
              onLayout={({ nativeEvent }) => setSignRoom(isAtRight ? 0 : nativeEvent.layout.width)}
            >
              <Text
                onPress={() => inputRef?.current?.focus()}
                maxFontSizeMultiplier={Platform.OS === 'web' ? undefined : LARGEST} // as of the field's text
                style={[textStyle, styles.sign, !text && styles.empty]}
              >
                {currency.symbol}
                {isAtRight && <Text style={styles.unseen}>{text || placeholder}</Text>}
              </Text>
            </View>
          )}
          <TextInput
            {...inputProps}
            ref={inputRef}
            editable={editable}
            inputStyle={textStyle}
            value={text}
            placeholder={placeholder}
            placeholderTextColor={styles.empty.color}
            keyboardType={decimals === 0 ? 'number-pad' : 'decimal-pad'}
            autoComplete="off"
            testID={testID}
            selection={placesCaret ? { start: caret, end: caret } : undefined}
            onLayout={({ nativeEvent }) => setRoom(nativeEvent.layout.width)}
            isRewritten
            onChangeText={(changed) => {
              setCaret(undefined)
              onChangeText(changed)
            }}
            onSelectionChange={(event) => {
              if (isFocused.current) setCaret(undefined)
              onSelectionChange(event)
            }}
            onFocus={() => {
              isFocused.current = true
              setCaret(text.length)
            }}
            onBlur={() => {
              isFocused.current = false
              setCaret(0)
            }}
          />
        </View>
        {children}
      </View>
      {isRefused && (
        <Text role="alert" style={[styles.refusal, { textAlign }]}>
          {t('invalidAmount')}
        </Text>
      )}
    </View>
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
  row: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: Spacing.Smallest8 },
  field: { flexGrow: 1, maxWidth: '100%', flexDirection: 'row', alignItems: 'center' },
  sign: { minHeight: undefined },
  empty: { color: Colors.gray3 },
  // The unseen digits lie over those of the field and keep the sign before them.
  overInput: { position: 'absolute', right: 0, pointerEvents: 'none' },
  unseen: { color: 'transparent' },
  refusal: { ...typeScale.labelXSmall, color: Colors.errorDark },
})
