import { useEffect, useEffectEvent, useState } from 'react'
import { Pressable, StyleSheet, Text, useWindowDimensions, View } from 'react-native'
import { Gesture, GestureDetector } from 'react-native-gesture-handler'
import Animated, { useAnimatedStyle, useSharedValue, withSpring } from 'react-native-reanimated'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { scheduleOnRN } from 'react-native-worklets'
import Confetti, { CONFETTI_MS } from 'src/components/Confetti'
import { useShowOrHideAnimation } from 'src/components/useShowOrHideAnimation'
import Colors from 'src/styles/colors'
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
  const window = useWindowDimensions()
  const [isDrawn, setIsDrawn] = useState(showAnimation)
  // Until the card is measured it waits a whole screen away.
  const [cardHeight, setCardHeight] = useState(Math.max(window.width, window.height))
  const distance = insets.top + cardHeight

  // 0 while hidden, 1 at rest, a little more while the card is pulled down.
  const progress = useSharedValue(0)
  const progressAtDragStart = useSharedValue(0)
  useShowOrHideAnimation(
    progress,
    showAnimation,
    () => setIsDrawn(true),
    () => setIsDrawn(false)
  )

  const finish = useEffectEvent(() => onAnimationFinish())
  useEffect(() => {
    if (isDrawn) {
      const timer = setTimeout(finish, CONFETTI_MS)
      return () => clearTimeout(timer)
    }
  }, [isDrawn])

  const drag = Gesture.Pan()
    .onStart(() => {
      progressAtDragStart.set(progress.get())
    })
    .onUpdate(({ translationY }) => {
      const moved = translationY > 0 ? Math.sqrt(translationY) : translationY
      progress.set(progressAtDragStart.get() + moved / distance)
    })
    .onEnd(({ translationY }) => {
      if (onDismiss && Math.abs(translationY) > DISMISS_SHARE * cardHeight) {
        scheduleOnRN(onDismiss)
      } else {
        progress.set(withSpring(1))
      }
    })

  const backdropStyle = useAnimatedStyle(() => ({ opacity: 0.5 * progress.get() }))
  const confettiStyle = useAnimatedStyle(() => ({ opacity: progress.get() }))
  const cardStyle = useAnimatedStyle(() => ({
    transform: [{ translateY: (progress.get() - 1) * distance }],
  }))

  if (!isDrawn) {
    return null
  }
  return (
    <>
      <Pressable
        style={StyleSheet.absoluteFill}
        onPress={onDismiss}
        accessible={false}
        tabIndex={-1}
        testID="ConfettiCelebration/Backdrop"
      >
        <Animated.View style={[StyleSheet.absoluteFill, styles.backdrop, backdropStyle]} />
      </Pressable>
      <Animated.View style={[StyleSheet.absoluteFill, styles.confetti, confettiStyle]}>
        <Confetti />
      </Animated.View>
      <GestureDetector gesture={drag}>
        <Animated.View
          style={[styles.cardBox, { top: insets.top }, cardStyle]}
          onLayout={({ nativeEvent }) => setCardHeight(nativeEvent.layout.height)}
          accessibilityLiveRegion="polite"
          onAccessibilityEscape={onDismiss}
        >
          <View style={styles.card}>
            {!!title && <Text style={styles.title}>{title}</Text>}
            <Text style={styles.description}>{description}</Text>
          </View>
        </Animated.View>
      </GestureDetector>
    </>
  )
}

/** Share of the card's height that a swipe has to travel to dismiss it. */
const DISMISS_SHARE = 0.33

const styles = StyleSheet.create({
  backdrop: { backgroundColor: Colors.black },
  confetti: { pointerEvents: 'none' },
  cardBox: { position: 'absolute', width: '100%' },
  card: {
    margin: Spacing.Regular16,
    padding: Spacing.Regular16,
    borderRadius: 16,
    backgroundColor: Colors.gray1,
  },
  title: {
    ...typeScale.labelSemiBoldSmall,
    color: Colors.black,
    marginBottom: Spacing.Tiny4,
  },
  description: { ...typeScale.bodyXSmall, color: Colors.black },
})
