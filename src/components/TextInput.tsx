import { type ReactNode, type Ref, use, useState } from 'react'
import { useTranslation } from 'react-i18next'
import {
  Platform,
  // biome-ignore lint/style/noRestrictedImports: this is what stands in for it
  TextInput as PlatformTextInput,
  type TextInputProps as PlatformTextInputProps,
  type StyleProp,
  StyleSheet,
  type TextStyle,
  View,
  type ViewStyle,
} from 'react-native'
import CircleButton from 'src/components/CircleButton'
import { InSightContext } from 'src/components/InSightContext'
import { limitInput } from 'src/platform/textScaling'
import { useTyping } from 'src/platform/useTyping'
import { Colors } from 'src/styles/colors'
import { typeScale } from 'src/styles/fonts'
import { Spacing } from 'src/styles/styles'
import { plainDigits } from 'src/utils/latinDigits'

/** Of a field's text. */
export const LINE_HEIGHT = Platform.OS === 'android' ? 22 : 20

/** What the owner of a field holds: it can take the focus and give it back. */
export type TextInputHandle = PlatformTextInput

export interface TextInputProps extends Omit<PlatformTextInputProps, 'style'> {
  /** The style of the row around the field. */
  style?: StyleProp<ViewStyle>
  inputStyle?: StyleProp<TextStyle>
  showClearButton?: boolean
  rightElement?: ReactNode
  ref?: Ref<TextInputHandle>
  /** For callers that can't pass a `ref`. */
  forwardedRef?: Ref<TextInputHandle>
  /** Whether the owner writes anew what was typed. */
  isRewritten?: boolean
}

/** The app's text field. It shows `value` and leaves changing it to its owner. */
export default function CTextInput({
  style,
  inputStyle,
  value = '',
  showClearButton = true,
  rightElement,
  ref,
  forwardedRef,
  isRewritten = false,
  onFocus,
  onBlur,
  ...inputProps
}: TextInputProps) {
  const { t } = useTranslation()
  const [isFocused, setIsFocused] = useState(inputProps.autoFocus ?? false)
  const bringInSight = use(InSightContext)
  const { multiline, numberOfLines, keyboardType, onChangeText } = inputProps
  const typing = useTyping(
    value,
    (text) => onChangeText?.(keyboardType?.endsWith('-pad') ? plainDigits(text) : text),
    isRewritten
  )
  // Browsers take the number of lines for the field's height, phones for a limit that it may grow to.
  const hasOwnHeight = !!multiline && !!numberOfLines && Platform.OS !== 'web'
  return (
    <View style={[styles.row, style]}>
      <PlatformTextInput
        ref={ref ?? forwardedRef}
        {...limitInput({
          ...inputProps,
          ...typing,
          ...(hasOwnHeight && { numberOfLines: undefined }),
          style: [
            styles.input,
            multiline && styles.multiline,
            hasOwnHeight && { minHeight: numberOfLines * LINE_HEIGHT },
            inputStyle,
          ],
        })}
        onChangeText={(text) => {
          bringInSight()
          typing.onChangeText?.(text)
        }}
        onFocus={(event) => {
          setIsFocused(true)
          bringInSight()
          onFocus?.(event)
        }}
        onBlur={(event) => {
          setIsFocused(false)
          onBlur?.(event)
        }}
      />
      {!multiline && isFocused && !!value && showClearButton && (
        <View style={styles.clearButton} {...keepsFocus}>
          <CircleButton
            solid
            size={20}
            activeColor={Colors.gray5}
            inactiveColor={Colors.gray1}
            onPress={() => onChangeText?.('')}
            accessibilityLabel={t('delete')}
            tabIndex={-1} // with the focus on it the button would go, and the keyboard has keys for this
            testID="TextInput/Clear"
          />
        </View>
      )}
      {rightElement}
    </View>
  )
}

// A press would take the focus from the field, and the button, which needs it, would go before the press
// is over.
const keepsFocus = Platform.OS === 'web' && {
  onMouseDown: (event: Event) => event.preventDefault(),
}

const styles = StyleSheet.create({
  row: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: Spacing.Smallest8 },
  input: {
    ...typeScale.bodyMedium,
    color: Colors.black,
    flex: 1,
    paddingVertical: Spacing.Small12,
    paddingHorizontal: 0,
    lineHeight: LINE_HEIGHT,
    minWidth: 0, // browsers give a field a width of its own, which large letters make too wide
    outlineStyle: 'none' as 'solid', // the browser's frame; the caret tells enough
    textOverflow: 'ellipsis', // phones do so by themselves
  } as TextStyle,
  multiline: { textAlignVertical: 'top' },
  clearButton: { zIndex: 100 },
})
