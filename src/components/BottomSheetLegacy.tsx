import { type ReactNode, useEffect, useState } from 'react'
import { Keyboard, ScrollView, StyleSheet, useWindowDimensions, View } from 'react-native'
import Animated, { useAnimatedStyle, useSharedValue } from 'react-native-reanimated'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import Backdrop from 'src/components/Backdrop'
import OverScreens from 'src/components/OverScreens'
import TopLayer from 'src/components/TopLayer'
import { useShowOrHideAnimation } from 'src/components/useShowOrHideAnimation'
import { Colors } from 'src/styles/colors'
import { readable, Spacing } from 'src/styles/styles'

interface Props {
  isVisible: boolean
  children?: ReactNode
  /** A tap beside the sheet: answer by turning `isVisible` off. */
  onBackgroundPress?: () => void
  /** Names the sheet to people who can't see it. */
  accessibilityLabel?: string
  testID?: string
  /** The backdrop's, once the sheet is open. */
  opacity?: number
  backgroundColor?: string
  /** Stays in place while the content scrolls. */
  stickyHeader?: ReactNode
  fullHeight?: boolean
}

/** A sheet that a screen draws over itself, as the last child of its root view. */
export default function BottomSheetLegacy({
  isVisible,
  children,
  onBackgroundPress,
  accessibilityLabel,
  testID = 'BottomSheetContainer',
  opacity = 0.5,
  backgroundColor = Colors.black,
  stickyHeader,
  fullHeight = false,
}: Props) {
  const insets = useSafeAreaInsets()
  const window = useWindowDimensions()
  const [isDrawn, setIsDrawn] = useState(isVisible)
  const [height, setHeight] = useState(0)
  const progress = useSharedValue(0)

  useEffect(() => {
    if (isVisible) {
      Keyboard.dismiss()
    }
  }, [isVisible])
  useShowOrHideAnimation(
    progress,
    isVisible,
    () => setIsDrawn(true),
    () => {
      setHeight(0)
      setIsDrawn(false)
    }
  )

  const sheetStyle = useAnimatedStyle(() => ({
    opacity: height > 0 ? 1 : 0,
    transform: [{ translateY: (1 - progress.get()) * height }],
  }))

  if (!isDrawn) {
    return null
  }
  const maxHeight = window.height - 100
  return (
    <OverScreens>
      <View style={styles.container} testID={testID}>
        <Backdrop
          progress={progress}
          opacity={opacity}
          color={backgroundColor}
          onPress={onBackgroundPress}
          testID="BackgroundTouchable"
        />
        <Animated.View
          onLayout={({ nativeEvent }) => setHeight(nativeEvent.layout.height)}
          role="dialog"
          aria-modal
          accessibilityLabel={accessibilityLabel}
          onAccessibilityEscape={onBackgroundPress}
          style={[
            styles.sheet,
            {
              paddingBottom: Math.max(insets.bottom, Spacing.Thick24),
              maxHeight,
              minHeight: fullHeight ? maxHeight : undefined,
            },
            sheetStyle,
          ]}
        >
          <TopLayer isOpen={isVisible} onClose={onBackgroundPress} />
          <View style={styles.stickyHeader}>{stickyHeader}</View>
          <ScrollView
            keyboardDismissMode="on-drag"
            keyboardShouldPersistTaps="always"
            contentContainerStyle={styles.content}
          >
            {children}
          </ScrollView>
        </Animated.View>
      </View>
    </OverScreens>
  )
}

const styles = StyleSheet.create({
  container: { ...StyleSheet.absoluteFill, zIndex: 1, justifyContent: 'flex-end' },
  sheet: {
    ...readable,
    backgroundColor: Colors.white,
    borderTopLeftRadius: Spacing.Regular16,
    borderTopRightRadius: Spacing.Regular16,
  },
  stickyHeader: { padding: Spacing.Regular16, marginTop: Spacing.Regular16 },
  content: {
    width: '100%',
    paddingHorizontal: Spacing.Regular16,
    paddingBottom: Spacing.Regular16,
  },
})
