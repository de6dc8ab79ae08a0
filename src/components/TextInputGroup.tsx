import type { ReactNode } from 'react'
import { StyleSheet, View } from 'react-native'
import Text from 'src/components/Text'
import CTextInput, { type TextInputProps } from 'src/components/TextInput'
import { Colors } from 'src/styles/colors'
import { typeScale } from 'src/styles/fonts'
import { Spacing } from 'src/styles/styles'

interface Props extends TextInputProps {
  label: string
  errorElement?: ReactNode
}

/** A framed text field with its label above and room for an error below. */
export default function TextInputGroup({ label, errorElement, ...inputProps }: Props) {
  return (
    <View style={styles.group}>
      <Text style={styles.label}>{label}</Text>
      <CTextInput
        multiline={false}
        numberOfLines={1}
        showClearButton
        autoCorrect={false}
        spellCheck={false}
        autoCapitalize="none"
        placeholderTextColor={Colors.gray4}
        accessibilityLabel={label}
        {...inputProps}
        style={[styles.frame, inputProps.style]}
      />
      {errorElement}
    </View>
  )
}

export const fieldFrame = {
  minHeight: 48,
  paddingHorizontal: Spacing.Small12,
  borderWidth: 1,
  borderColor: Colors.gray2,
  borderRadius: 4,
  backgroundColor: Colors.white,
}

const styles = StyleSheet.create({
  group: { gap: Spacing.Tiny4 },
  label: typeScale.labelSmall,
  frame: { ...fieldFrame, flex: 0 },
})
