import type { ReactNode } from 'react'
import { StyleSheet, View } from 'react-native'
import Text from 'src/components/Text'
import Touchable from 'src/components/Touchable'
import { textLength } from 'src/platform/textScaling'
import { Colors } from 'src/styles/colors'
import { typeScale } from 'src/styles/fonts'
import { contentPadding, Spacing } from 'src/styles/styles'
import { TransactionStatus } from 'src/transactions/types'

interface Props {
  /** Begins the test ids of its texts. */
  name: string
  testID?: string
  image: ReactNode
  title: string
  subtitle?: string
  onPress: () => void
  /** The amounts. */
  children?: ReactNode
}

export default function FeedRow({
  name,
  testID = name,
  image,
  title,
  subtitle,
  onPress,
  children,
}: Props) {
  return (
    <Touchable style={styles.row} onPress={onPress} testID={testID}>
      {image}
      <View style={styles.texts}>
        <Text
          style={styles.title}
          // A name that was paid begins with the service's, which fills a narrow phone's line.
          numberOfLines={children ? 2 : undefined}
          testID={`${name}/title`}
        >
          {title}
        </Text>
        {!!subtitle && (
          <Text style={styles.subtitle} numberOfLines={2} testID={`${name}/subtitle`}>
            {subtitle}
          </Text>
        )}
      </View>
      {!!children && <View style={styles.amounts}>{children}</View>}
    </Touchable>
  )
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    // Large letters put the amounts on a line of their own.
    flexWrap: 'wrap',
    alignItems: 'center',
    columnGap: Spacing.Small12,
    paddingVertical: Spacing.Small12,
    paddingHorizontal: contentPadding,
  },
  texts: { flexGrow: 1, flexBasis: textLength(100), minWidth: 0 },
  title: typeScale.labelMedium,
  subtitle: { ...typeScale.bodySmall, color: Colors.gray3 },
  amounts: { maxWidth: '100%', marginLeft: 'auto' },
})

const amounts = StyleSheet.create({
  incoming: { ...typeScale.labelMedium, color: Colors.accent, textAlign: 'right' },
  outgoing: { ...typeScale.labelMedium, color: Colors.black, textAlign: 'right' },
  second: { ...typeScale.bodySmall, color: Colors.gray3, textAlign: 'right' },
  unmoved: { color: Colors.gray3, textDecorationLine: 'line-through' },
})

/** The amounts of a failed transaction must not look like money that has moved. */
export const amountStyle = (
  line: 'incoming' | 'outgoing' | 'second',
  status: TransactionStatus
) => [amounts[line], status === TransactionStatus.Failed && amounts.unmoved]
