import { useEffect, useEffectEvent, useState } from 'react'
import { Pressable, StyleSheet, useWindowDimensions, View } from 'react-native'
import { Gesture, GestureDetector } from 'react-native-gesture-handler'
import Animated, { useAnimatedStyle, useSharedValue, withSpring } from 'react-native-reanimated'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { scheduleOnRN } from 'react-native-worklets'
import InLineNotification, { type InLineNotificationProps } from 'src/components/InLineNotification'
import { useShowOrHideAnimation } from 'src/components/useShowOrHideAnimation'
import Colors from 'src/styles/colors'
import { Spacing } from 'src/styles/styles'

interface Props extends Omit<InLineNotificationProps, 'withBorder'> {
  showToast: boolean
  position?: 'top' | 'bottom'
  withBackdrop?: boolean
  swipeable?: boolean
  /** The user taps beside the toast or swipes it away: answer by turning `showToast` off. */
  onDismiss?: () => void
  onUnmount?: () => void
}

/** A notification that floats over its screen, at the bottom or at the top. */
export default function Toast({
  showToast,
  position = 'bottom',
  withBackdrop = false,
  swipeable = false,
  onDismiss,
  onUnmount,
  ...notificationProps
}: Props) {
  const insets = useSafeAreaInsets()
  const window = useWindowDimensions()
  const [isDrawn, setIsDrawn] = useState(showToast)
  // Until the card is measured it waits a whole screen away.
  const [cardHeight, setCardHeight] = useState(Math.max(window.width, window.height))

  // 0 while hidden, 1 at rest, a little more while it is pulled away from its edge.
  const progress = useSharedValue(0)
  const progressAtDragStart = useSharedValue(0)
  useShowOrHideAnimation(
    progress,
    showToast,
    () => setIsDrawn(true),
    () => setIsDrawn(false)
  )

  const callOnUnmount = useEffectEvent(() => onUnmount?.())
  useEffect(() => () => callOnUnmount(), [])

  const edge = Math.max(insets[position], Spacing.Regular16)
  const distance = edge + cardHeight
  const towardsEdge = position === 'bottom' ? 1 : -1

  const drag = Gesture.Pan()
    .enabled(swipeable)
    .onStart(() => {
      progressAtDragStart.set(progress.get())
    })
    .onUpdate(({ translationY }) => {
      const travel = translationY * towardsEdge
      const moved = travel < 0 ? Math.sqrt(-travel) : -travel
      progress.set(progressAtDragStart.get() + moved / distance)
    })
    .onEnd(({ translationY }) => {
      if (onDismiss && translationY * towardsEdge > DISMISS_SHARE * cardHeight) {
        scheduleOnRN(onDismiss)
      } else {
        progress.set(withSpring(1))
      }
    })

  const cardStyle = useAnimatedStyle(() => ({
    transform: [{ translateY: (1 - progress.get()) * distance * towardsEdge }],
  }))
  const backdropStyle = useAnimatedStyle(() => ({ opacity: 0.5 * progress.get() }))

  if (!isDrawn) {
    return null
  }
  return (
    <View style={styles.overlay}>
      {withBackdrop && (
        <Pressable
          style={StyleSheet.absoluteFill}
          onPress={onDismiss}
          accessible={false}
          tabIndex={-1}
          testID="Toast/Backdrop"
        >
          <Animated.View style={[StyleSheet.absoluteFill, styles.backdrop, backdropStyle]} />
        </Pressable>
      )}
      <GestureDetector gesture={drag}>
        <Animated.View
          style={[styles.card, { [position]: edge }, cardStyle]}
          onLayout={({ nativeEvent }) => setCardHeight(nativeEvent.layout.height)}
          accessibilityLiveRegion="polite"
          onAccessibilityEscape={onDismiss}
        >
          <InLineNotification {...notificationProps} withBorder={!withBackdrop} />
        </Animated.View>
      </GestureDetector>
    </View>
  )
}

/** Share of the card's height that a swipe has to travel to dismiss it. */
const DISMISS_SHARE = 0.33

const styles = StyleSheet.create({
  overlay: { ...StyleSheet.absoluteFill, zIndex: 1, pointerEvents: 'box-none' },
  backdrop: { backgroundColor: Colors.black },
  card: { position: 'absolute', left: Spacing.Regular16, right: Spacing.Regular16 },
})
