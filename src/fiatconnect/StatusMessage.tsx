import type { ReactNode } from 'react'
import { StyleSheet, View } from 'react-native'
import ScreenLayout from 'src/components/ScreenLayout'
import Text from 'src/components/Text'
import { typeScale } from 'src/styles/fonts'
import { Spacing } from 'src/styles/styles'

interface Props {
  picture?: ReactNode
  title: string
  description: string
  /** The buttons. */
  children: ReactNode
}

/** Where a transfer or the check of the user's identity stands. */
export default function StatusMessage({ picture, title, description, children }: Props) {
  return (
    <ScreenLayout contentStyle={styles.content}>
      {picture}
      <Text accessibilityRole="header" style={styles.title}>
        {title}
      </Text>
      <Text style={styles.description} testID="descriptionText">
        {description}
      </Text>
      <View style={styles.buttons}>{children}</View>
    </ScreenLayout>
  )
}

const styles = StyleSheet.create({
  content: { justifyContent: 'center', gap: Spacing.Small12, padding: Spacing.Thick24 },
  title: { ...typeScale.titleSmall, textAlign: 'center' },
  description: { ...typeScale.bodyMedium, textAlign: 'center' },
  buttons: { alignItems: 'center', gap: Spacing.Small12, marginTop: Spacing.Small12 },
})
