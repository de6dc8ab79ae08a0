import { type StyleProp, StyleSheet, type TextStyle } from 'react-native'
import Text from 'src/components/Text'
import Touchable from 'src/components/Touchable'
import InfoIcon from 'src/icons/InfoIcon'
import { Colors } from 'src/styles/colors'
import { typeScale } from 'src/styles/fonts'
import { Spacing } from 'src/styles/styles'

interface Props {
  label: string
  /** Without it the label is plain text. */
  onPress?: () => void
  labelStyle?: StyleProp<TextStyle>
  iconSize?: number
}

/** A label that can be pressed to learn more. */
export default function LabelWithInfo({ label, onPress, labelStyle, iconSize = 16 }: Props) {
  const text = <Text style={[styles.shrinking, labelStyle ?? styles.label]}>{label}</Text>
  if (!onPress) return text
  return (
    <Touchable onPress={onPress} style={styles.pressable}>
      {text}
      <InfoIcon size={iconSize} color={Colors.gray3} />
    </Touchable>
  )
}

const styles = StyleSheet.create({
  // As high as a finger needs, without taking more room than its line.
  pressable: {
    flexDirection: 'row',
    alignItems: 'center',
    flexShrink: 1,
    gap: Spacing.Tiny4,
    paddingVertical: Spacing.Small12,
    marginVertical: -Spacing.Small12,
  },
  shrinking: { flexShrink: 1 },
  label: { ...typeScale.bodyMedium, color: Colors.black },
})
