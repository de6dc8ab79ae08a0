/*
 * Draws the caption of a form field in its set type and colour.
 */
import type { ReactNode } from 'react'
import { type StyleProp, StyleSheet, type TextStyle } from 'react-native'
import Text from 'src/components/Text'
import { Colors } from 'src/styles/colors'
import { typeScale } from 'src/styles/fonts'

interface Props {
  style?: StyleProp<TextStyle>
  children?: ReactNode
}

export default function FormLabel({ style, children }: Props) {
  // The caller's style comes last, so it can add a margin, as FormField does, or replace font and
  // colour.
  return <Text style={[styles.label, style]}>{children}</Text>
}

const styles = StyleSheet.create({
  label: { ...typeScale.labelSemiBoldSmall, color: Colors.onboardingBrownLight },
})
