import type { ReactNode } from 'react'
import { StyleSheet } from 'react-native'
import ScreenLayout from 'src/components/ScreenLayout'
import Text from 'src/components/Text'
import BackButton from 'src/navigator/headers/BackButton'
import CustomHeader from 'src/navigator/headers/CustomHeader'
import { Colors } from 'src/styles/colors'
import { typeScale } from 'src/styles/fonts'
import { Spacing } from 'src/styles/styles'

interface Props {
  title: string
  children: ReactNode
  footer?: ReactNode
}

/** The frame of a screen that asks for an amount, with a header of its own. */
export default function AmountPage({ title, children, footer }: Props) {
  return (
    <ScreenLayout
      header={<CustomHeader left={<BackButton />} />}
      contentStyle={styles.content}
      footer={footer}
    >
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
