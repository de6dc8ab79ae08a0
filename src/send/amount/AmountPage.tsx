import type { ReactNode } from 'react'
import { StyleSheet } from 'react-native'
import ScreenLayout from 'src/components/ScreenLayout'
import Text from 'src/components/Text'
import { Colors } from 'src/styles/colors'
import { typeScale } from 'src/styles/fonts'
import { Spacing } from 'src/styles/styles'

interface Props {
  title: string
  children: ReactNode
  footer?: ReactNode
}

/** The frame of a screen that asks for an amount. */
export default function AmountPage({ title, children, footer }: Props) {
  return (
    <ScreenLayout contentStyle={styles.content} footer={footer}>
      <Text accessibilityRole="header" style={styles.title}>
        {title}
      </Text>
      {children}
    </ScreenLayout>
  )
}

const styles = StyleSheet.create({
  content: { paddingHorizontal: Spacing.Thick24, gap: Spacing.Regular16 },
  title: { ...typeScale.titleMedium, color: Colors.black },
})
