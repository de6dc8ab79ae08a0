import { useEffect, useEffectEvent } from 'react'
import { Keyboard, Platform, StyleSheet, View } from 'react-native'
import { GestureDetector } from 'react-native-gesture-handler'
import Animated from 'react-native-reanimated'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import Backdrop from 'src/components/Backdrop'
import InLineNotification, { type InLineNotificationProps } from 'src/components/InLineNotification'
import OverScreens from 'src/components/OverScreens'
import TopLayer from 'src/components/TopLayer'
import { useSlidingCard } from 'src/components/useSlidingCard'
import { MESSAGE_SCALE } from 'src/styles/fonts'
import { Spacing } from 'src/styles/styles'

interface Props extends Omit<InLineNotificationProps, 'withBorder'> {
  showToast: boolean
  position?: 'top' | 'bottom'
  /** The height of what has to stay free at that edge, in points. */
  clearance?: number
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
  clearance = 0,
  withBackdrop = false,
  swipeable = false,
  onDismiss,
  onUnmount,
  ...notificationProps
}: Props) {
  const insets = useSafeAreaInsets()
  const margin = Math.max(insets[position], clearance + Spacing.Regular16)
  const { isDrawn, progress, drag, cardStyle, measureCard } = useSlidingCard({
    showing: showToast,
    edge: position,
    margin,
    draggable: swipeable,
    onDismiss,
  })

  // The keyboard would cover a toast at the bottom. Browsers do not tell whether there is one.
  const isUnderKeyboard = showToast && position === 'bottom' && Platform.OS !== 'web'
  useEffect(() => {
    if (isUnderKeyboard) Keyboard.dismiss()
  }, [isUnderKeyboard])

  const callOnUnmount = useEffectEvent(() => onUnmount?.())
  useEffect(() => () => callOnUnmount(), [])

  if (!isDrawn) {
    return null
  }
  const toast = (
    <View style={styles.overlay}>
      {withBackdrop && (
        <>
          <TopLayer isOpen={showToast} onClose={onDismiss} />
          <Backdrop progress={progress} onPress={onDismiss} testID="Toast/Backdrop" />
        </>
      )}
      <GestureDetector gesture={drag}>
        <Animated.View
          style={[styles.card, { [position]: margin }, cardStyle]}
          onLayout={measureCard}
          accessibilityLiveRegion="polite"
          onAccessibilityEscape={onDismiss}
        >
          <InLineNotification
            maxFontSizeMultiplier={withBackdrop ? undefined : MESSAGE_SCALE}
            {...notificationProps}
            withBorder={!withBackdrop}
          />
        </Animated.View>
      </GestureDetector>
    </View>
  )
  return withBackdrop ? <OverScreens>{toast}</OverScreens> : toast
}

const styles = StyleSheet.create({
  overlay: { ...StyleSheet.absoluteFill, zIndex: 1, pointerEvents: 'box-none' },
  card: { position: 'absolute', left: Spacing.Regular16, right: Spacing.Regular16 },
})
