import type { ReactNode } from 'react'
import { StyleSheet } from 'react-native'
import Text from 'src/components/Text'
import Touchable from 'src/components/Touchable'
import { Colors } from 'src/styles/colors'
import { typeScale } from 'src/styles/fonts'
import { Spacing } from 'src/styles/styles'

interface Props {
  title: string
  onPress: () => void
  testID: string
  children: ReactNode
}

export default function DiscoverCard({ title, onPress, testID, children }: Props) {
  return (
    <Touchable onPress={onPress} borderRadius={8} style={styles.card} testID={testID}>
      <Text style={styles.title}>{title}</Text>
      {children}
    </Touchable>
  )
}

const styles = StyleSheet.create({
  card: {
    gap: Spacing.Regular16,
    padding: Spacing.Regular16,
    borderWidth: 1,
    borderColor: Colors.gray2,
  },
  title: typeScale.labelSemiBoldMedium,
})
