import type { ReactNode } from 'react'
import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { AppAnalytics } from 'src/analytics/AppAnalytics'
import { PointsEvents } from 'src/analytics/Events'
import Text from 'src/components/Text'
import Touchable from 'src/components/Touchable'
import CheckCircle from 'src/icons/CheckCircle'
import ComingSoon from 'src/icons/ComingSoon'
import { textLength } from 'src/platform/textScaling'
import PointsPill from 'src/points/PointsPill'
import type { PointsActivity, PointsActivityId } from 'src/points/types'
import { Colors } from 'src/styles/colors'
import { typeScale } from 'src/styles/fonts'
import { Spacing } from 'src/styles/styles'

export interface ActivityCardProps extends PointsActivity {
  activityId: PointsActivityId
  completed?: boolean
  title: string
  icon: ReactNode
  onPress?: () => void
}

export default function ActivityCard({
  activityId,
  completed = false,
  title,
  icon,
  onPress,
  ...amounts
}: ActivityCardProps) {
  const handlePress = () => {
    AppAnalytics.track(PointsEvents.points_screen_card_press, { activityId })
    onPress?.()
  }
  return (
    <Touchable
      onPress={handlePress}
      disabled={completed}
      borderRadius={styles.card.borderRadius}
      style={[styles.card, completed && styles.completed]}
      testID={`ActivityCard/${activityId}`}
    >
      {completed ? <CheckCircle testID="CheckCircleIcon" /> : <View>{icon}</View>}
      <Text style={styles.title}>{title}</Text>
      <PointsPill {...amounts} />
    </Touchable>
  )
}

export function MoreComingCard() {
  const { t } = useTranslation()
  return (
    <View style={styles.card}>
      <ComingSoon />
      <Text style={styles.title}>{t('points.activityCards.moreComing.title')}</Text>
    </View>
  )
}

const styles = StyleSheet.create({
  card: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    gap: Spacing.Small12,
    padding: Spacing.Regular16,
    borderRadius: 12,
    backgroundColor: Colors.gray1,
  },
  completed: { opacity: 0.5 },
  // On a narrow phone the amount goes below the title rather than squeeze it.
  title: { ...typeScale.labelSmall, flexGrow: 1, flexBasis: textLength(80) },
})
