import type { ReactNode } from 'react'
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native'
import Text from 'src/components/Text'
import { typeScale } from 'src/styles/fonts'
import { Spacing } from 'src/styles/styles'

interface Props {
  text: string
  style?: StyleProp<ViewStyle>
  children?: ReactNode
}

export default function EmptyView({ text, style, children }: Props) {
  return (
    <View style={[styles.container, style]}>
      <Text style={styles.text}>{text}</Text>
      {children}
    </View>
  )
}

const styles = StyleSheet.create({
  container: { padding: Spacing.Thick24, paddingTop: 75, gap: Spacing.Thick24 },
  text: { ...typeScale.bodyMedium, textAlign: 'center' },
})
