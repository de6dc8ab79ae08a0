import { StyleSheet, View } from 'react-native'
import Text from 'src/components/Text'
import LogoHeart from 'src/images/LogoHeart'
import { textLength } from 'src/platform/textScaling'
import type { HistoryDefinition } from 'src/points/history/useGetHistoryDefinition'
import { Colors } from 'src/styles/colors'
import { typeScale } from 'src/styles/fonts'
import { Spacing } from 'src/styles/styles'

type Props = HistoryDefinition & { testID: string }

export default function PointsHistoryCard({ icon, title, subtitle, pointsAmount, testID }: Props) {
  return (
    <View accessible style={styles.row} testID={testID}>
      {icon}
      <View style={styles.content}>
        <View style={styles.texts}>
          <Text style={styles.title}>{title}</Text>
          <Text style={styles.subtitle}>{subtitle}</Text>
        </View>
        <View style={styles.points}>
          <Text style={styles.amount}>{`+${pointsAmount}`}</Text>
          <LogoHeart size={20} />
        </View>
      </View>
    </View>
  )
}

const styles = StyleSheet.create({
  title: typeScale.labelMedium,
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: Spacing.Regular16,
    paddingHorizontal: Spacing.Thick24,
    paddingVertical: Spacing.Small12,
  },
  // With large texts the points go below the title.
  content: {
    flex: 1,
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    columnGap: Spacing.Regular16,
  },
  texts: { flexGrow: 1, flexBasis: textLength(96) },
  subtitle: { ...typeScale.bodySmall, color: Colors.gray4 },
  points: { marginLeft: 'auto', flexDirection: 'row', alignItems: 'center', gap: Spacing.Tiny4 },
  amount: { ...typeScale.labelMedium, color: Colors.successDark },
})
