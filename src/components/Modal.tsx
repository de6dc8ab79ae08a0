import { type ReactNode, useContext, useEffect, useEffectEvent, useRef, useState } from 'react'
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native'
import Animated, { useAnimatedStyle, useSharedValue } from 'react-native-reanimated'
import { useSafeAreaFrame, useSafeAreaInsets } from 'react-native-safe-area-context'
import Backdrop from 'src/components/Backdrop'
import Card from 'src/components/Card'
import { CoveredContext } from 'src/components/CoveredContext'
import TopLayer from 'src/components/TopLayer'
import { useKeyboardHeight } from 'src/components/useKeyboardHeight'
import { useShowOrHideAnimation } from 'src/components/useShowOrHideAnimation'
import DialogWindow from 'src/platform/DialogWindow'
import { Colors } from 'src/styles/colors'
import { Spacing } from 'src/styles/styles'

export interface ModalProps {
  isVisible: boolean
  children?: ReactNode
  /** The card's style. */
  style?: StyleProp<ViewStyle>
  /** The overlay's style. */
  modalStyle?: StyleProp<ViewStyle>
  onBackgroundPress?: () => void
  /** For Android's back button and the Escape key. They do what a press beside the card does. */
  onBack?: () => void
  /** Called once the modal has finished hiding: another one can show from then on. */
  onModalHide?: () => void
  /** What the card is called, for people who can't see it. */
  accessibilityLabel?: string
  testID?: string
}

/** A card in the middle of the screen, above everything else. */
export default function Modal({
  isVisible,
  children,
  style,
  modalStyle,
  onBackgroundPress,
  onBack = onBackgroundPress,
  onModalHide,
  accessibilityLabel,
  testID,
}: ModalProps) {
  const insets = useSafeAreaInsets()
  const frame = useSafeAreaFrame()
  const keyboardHeight = useKeyboardHeight()
  const [isDrawn, setIsDrawn] = useState(isVisible)
  const isCovered = useContext(CoveredContext)
  const progress = useSharedValue(0)
  useShowOrHideAnimation(
    progress,
    isVisible,
    () => setIsDrawn(true),
    () => setIsDrawn(false)
  )

  const wasDrawn = useRef(isDrawn)
  const callOnModalHide = useEffectEvent(() => onModalHide?.())
  useEffect(() => {
    if (wasDrawn.current && !isDrawn) {
      callOnModalHide()
    }
    wasDrawn.current = isDrawn
  }, [isDrawn])

  const cardStyle = useAnimatedStyle(() => ({
    opacity: progress.get(),
    transform: [{ scale: 0.96 + 0.04 * progress.get() }],
  }))

  return (
    <DialogWindow
      visible={isDrawn && !isCovered}
      transparent
      statusBarTranslucent
      animationType="none"
      // Android gives its back button to this window alone.
      onRequestClose={onBack}
      accessibilityLabel={accessibilityLabel}
      testID={testID}
    >
      <View
        style={[
          styles.overlay,
          {
            paddingTop: insets.top + Spacing.Regular16,
            paddingBottom: insets.bottom + keyboardHeight + Spacing.Regular16,
          },
          modalStyle,
        ]}
      >
        <TopLayer isOpen={isVisible} onClose={onBack} />
        <Backdrop
          progress={progress}
          opacity={0.1}
          onPress={onBackgroundPress}
          testID="Modal/Backdrop"
        />
        <Animated.View style={[styles.cardBox, { maxHeight: frame.height }, cardStyle]}>
          <Card rounded style={[styles.card, style]}>
            {children}
          </Card>
        </Animated.View>
      </View>
    </DialogWindow>
  )
}

const styles = StyleSheet.create({
  overlay: { flex: 1, justifyContent: 'center', paddingHorizontal: Spacing.Regular16 },
  cardBox: { flexShrink: 1, width: '100%', maxWidth: 480, alignSelf: 'center' },
  card: { flexShrink: 1, backgroundColor: Colors.white, padding: Spacing.Thick24 },
})
