import type { RefObject } from 'react'
import { StyleSheet, View } from 'react-native'
import { AppAnalytics } from 'src/analytics/AppAnalytics'
import { PointsEvents } from 'src/analytics/Events'
import BottomSheet from 'src/components/BottomSheet'
import type { BottomSheetHandle } from 'src/components/BottomSheetBase'
import Button, { BtnSizes } from 'src/components/Button'
import Text from 'src/components/Text'
import type { SelectedCard } from 'src/points/ActivityCardSection'
import PointsPill from 'src/points/PointsPill'
import { typeScale } from 'src/styles/fonts'
import { Spacing } from 'src/styles/styles'

interface Props {
  forwardedRef: RefObject<BottomSheetHandle | null>
  card?: SelectedCard
}

/** Tells what an activity earns, and leads to it. */
export default function ActivityBottomSheet({ forwardedRef, card }: Props) {
  const follow = ({ activityId, cta }: SelectedCard) => {
    AppAnalytics.track(PointsEvents.points_screen_card_cta_press, { activityId })
    forwardedRef.current?.close()
    cta?.onPress()
  }
  return (
    <BottomSheet
      forwardedRef={forwardedRef}
      accessibilityLabel={card?.title}
      testId="PointsActivityBottomSheet"
    >
      {card && (
        <View style={styles.content}>
          <View style={styles.pill}>
            <PointsPill
              pointsAmount={card.pointsAmount}
              previousPointsAmount={card.previousPointsAmount}
            />
          </View>
          <Text accessibilityRole="header" style={styles.title}>
            {card.title}
          </Text>
          <Text style={styles.text}>{card.body}</Text>
          {card.cta && (
            <Button
              text={card.cta.text}
              onPress={() => follow(card)}
              size={BtnSizes.FULL}
              style={styles.button}
              testID="PointsHomeBottomSheetCtaButton"
            />
          )}
        </View>
      )}
    </BottomSheet>
  )
}

const styles = StyleSheet.create({
  title: typeScale.titleSmall,
  text: typeScale.bodySmall,
  content: { gap: Spacing.Small12 },
  pill: { alignSelf: 'flex-start' },
  button: { marginTop: Spacing.Small12 },
})
