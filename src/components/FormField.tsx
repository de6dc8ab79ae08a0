/*
 * Puts a label above the field that is passed as children.
 */
import type { ReactNode } from 'react'
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native'
import FormLabel from 'src/components/FormLabel'
import { Spacing } from 'src/styles/styles'

interface Props {
  style?: StyleProp<ViewStyle>
  label: string
  children?: ReactNode
}

/**
 * The label is used twice, as visible text and as the group's name, because nothing else here ties
 * the text to the field.
 */
export default function FormField({ style, label, children }: Props) {
  return (
    <View style={style} role="group" aria-label={label}>
      <FormLabel style={styles.label}>{label}</FormLabel>
      {children}
    </View>
  )
}

const styles = StyleSheet.create({
  label: { marginBottom: Spacing.Smallest8 },
})
