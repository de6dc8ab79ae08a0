import { useEffect, useEffectEvent } from 'react'
import { StyleSheet, View } from 'react-native'
import { GestureDetector } from 'react-native-gesture-handler'
import Animated, { useAnimatedStyle } from 'react-native-reanimated'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import Backdrop from 'src/components/Backdrop'
import Confetti, { CONFETTI_MS } from 'src/components/Confetti'
import OverScreens from 'src/components/OverScreens'
import Text from 'src/components/Text'
import { useSlidingCard } from 'src/components/useSlidingCard'
import { useTopLayer } from 'src/components/useTopLayer'
import { Colors } from 'src/styles/colors'
import { typeScale } from 'src/styles/fonts'
import { Spacing } from 'src/styles/styles'

interface Props {
  showAnimation: boolean
  title?: string
  description: string
  onAnimationFinish: () => void
  /** A tap beside the card, or a swipe on it: answer, as to the finish, by turning `showAnimation` off. */
  onDismiss?: () => void
}

/** Confetti over the whole screen and a card that tells what there is to celebrate. */
export default function ConfettiCelebration({
  showAnimation,
  title,
  description,
  onAnimationFinish,
  onDismiss,
}: Props) {
  const insets = useSafeAreaInsets()
  const { isDrawn, progress, drag, cardStyle, measureCard } = useSlidingCard({
    showing: showAnimation,
    edge: 'top',
    margin: insets.top,
    onDismiss,
    dismissesBothWays: true,
  })
  useTopLayer(showAnimation, onDismiss)

  const finish = useEffectEvent(() => onAnimationFinish())
  useEffect(() => {
    if (isDrawn) {
      const timer = setTimeout(finish, CONFETTI_MS)
      return () => clearTimeout(timer)
    }
  }, [isDrawn])

  const confettiStyle = useAnimatedStyle(() => ({ opacity: progress.get() }))

  if (!isDrawn) {
    return null
  }
  return (
    <OverScreens>
      <Backdrop progress={progress} onPress={onDismiss} testID="ConfettiCelebration/Backdrop" />
      <Animated.View style={[StyleSheet.absoluteFill, styles.confetti, confettiStyle]}>
        <Confetti />
      </Animated.View>
      <GestureDetector gesture={drag}>
        <Animated.View
          style={[styles.cardBox, { top: insets.top }, cardStyle]}
          onLayout={measureCard}
          accessibilityLiveRegion="polite"
          onAccessibilityEscape={onDismiss}
        >
          <View style={styles.card}>
            {!!title && <Text style={styles.title}>{title}</Text>}
            <Text style={styles.description}>{description}</Text>
          </View>
        </Animated.View>
      </GestureDetector>
    </OverScreens>
  )
}

const styles = StyleSheet.create({
  confetti: { pointerEvents: 'none' },
  cardBox: { position: 'absolute', width: '100%' },
  card: {
    margin: Spacing.Regular16,
    padding: Spacing.Regular16,
    borderRadius: 16,
    backgroundColor: Colors.gray1,
  },
  title: { ...typeScale.labelSemiBoldSmall, marginBottom: Spacing.Tiny4 },
  description: typeScale.bodyXSmall,
})
