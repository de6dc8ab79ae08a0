import { StyleSheet, View } from 'react-native'
import Text from 'src/components/Text'
import LogoHeart from 'src/images/LogoHeart'
import type { PointsActivity } from 'src/points/types'
import { Colors } from 'src/styles/colors'
import { typeScale } from 'src/styles/fonts'
import { Spacing } from 'src/styles/styles'

/** What an activity earns, and what it used to. */
export default function PointsPill({ pointsAmount, previousPointsAmount }: PointsActivity) {
  return (
    <View style={styles.pill}>
      {!!previousPointsAmount && (
        // Read aloud, the old amount would pass for the present one.
        <Text aria-hidden style={styles.previous}>
          {previousPointsAmount}
        </Text>
      )}
      <Text style={styles.amount}>{pointsAmount}</Text>
      <LogoHeart size={16} />
    </View>
  )
}

const styles = StyleSheet.create({
  pill: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: Spacing.Tiny4,
    paddingHorizontal: Spacing.Smallest8,
    paddingVertical: Spacing.Tiny4,
    borderRadius: 100,
    backgroundColor: Colors.successLight,
  },
  previous: { ...typeScale.bodyXSmall, color: Colors.gray4, textDecorationLine: 'line-through' },
  amount: { ...typeScale.labelSemiBoldXSmall, color: Colors.successDark },
})
