import type { ReactNode } from 'react'
import { StyleSheet, View } from 'react-native'
import Text from 'src/components/Text'
import Touchable, { ringInside } from 'src/components/Touchable'
import { Colors } from 'src/styles/colors'
import { typeScale } from 'src/styles/fonts'
import { Spacing } from 'src/styles/styles'

interface Props {
  picture: ReactNode
  /** Over the picture's lower right corner. */
  badge?: ReactNode
  title: string
  titleLines?: number
  subtitle?: string
  end?: ReactNode
  selected?: boolean
  onPress: () => void
  testID: string
}

/** A row of the recipient screen: a payee, or a way to find one. */
export default function ChoiceRow({
  picture,
  badge,
  title,
  titleLines,
  subtitle,
  end,
  selected,
  onPress,
  testID,
}: Props) {
  return (
    <Touchable
      onPress={onPress}
      style={[styles.row, ringInside, selected && styles.selected]}
      testID={testID}
    >
      <View>
        {picture}
        {badge}
      </View>
      <View style={styles.texts}>
        <Text style={styles.title} numberOfLines={titleLines}>
          {title}
        </Text>
        {!!subtitle && <Text style={styles.subtitle}>{subtitle}</Text>}
      </View>
      {end}
    </Touchable>
  )
}

interface RoundProps {
  color?: string
  children: ReactNode
  testID?: string
}

export const IconCircle = ({ color = Colors.gray1, children }: RoundProps) => (
  <View style={[styles.circle, { backgroundColor: color }]}>{children}</View>
)

export const Badge = ({ color, children, testID }: RoundProps) => (
  <View style={[styles.badge, { backgroundColor: color }]} testID={testID}>
    {children}
  </View>
)

const round = { borderRadius: 20, alignItems: 'center', justifyContent: 'center' } as const

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: Spacing.Small12,
    paddingHorizontal: Spacing.Thick24,
    paddingVertical: Spacing.Small12,
  },
  selected: { backgroundColor: Colors.gray1 },
  texts: { flex: 1 },
  title: typeScale.labelMedium,
  subtitle: { ...typeScale.bodySmall, color: Colors.gray3 },
  circle: { ...round, width: 40, height: 40, borderWidth: 1, borderColor: Colors.gray2 },
  badge: { ...round, position: 'absolute', right: -4, bottom: -4, width: 18, height: 18 },
})
