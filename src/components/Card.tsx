import { StyleSheet, View, type ViewProps } from 'react-native'
import { Colors } from 'src/styles/colors'
import { getShadowStyle, Shadow, Spacing } from 'src/styles/styles'

interface Props extends ViewProps {
  rounded?: boolean
  /** Null for none. */
  shadow?: Shadow | null
}

export default function Card({ rounded = false, shadow = Shadow.Soft, style, ...props }: Props) {
  return (
    <View
      {...props}
      style={[styles.card, rounded && styles.rounded, getShadowStyle(shadow), style]}
    />
  )
}

const styles = StyleSheet.create({
  card: { backgroundColor: Colors.white, padding: Spacing.Regular16 },
  rounded: { borderRadius: 8 },
})
