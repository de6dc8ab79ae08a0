import { StyleSheet } from 'react-native'
import BorderlessButton, { type BorderlessButtonProps } from 'src/components/BorderlessButton'
import { Colors } from 'src/styles/colors'
import { typeScale } from 'src/styles/fonts'

export default function TextButton({ style, ...props }: BorderlessButtonProps) {
  return <BorderlessButton {...props} style={[styles.label, style]} />
}

const styles = StyleSheet.create({
  label: { ...typeScale.labelSemiBoldMedium, color: Colors.accent, textAlign: 'center' },
})
