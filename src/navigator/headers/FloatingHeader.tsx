import { type ReactNode, useState } from 'react'
import { StyleSheet, View } from 'react-native'
import Animated, { clamp, type SharedValue, useAnimatedStyle } from 'react-native-reanimated'
import { useScrollAwareHeader } from 'src/navigator/headers/useScrollAwareHeader'
import { Colors } from 'src/styles/colors'
import { readable, Spacing } from 'src/styles/styles'

interface Props {
  navigation: Parameters<typeof useScrollAwareHeader>[0]['navigation']
  /** Fades into the navigator's header as the top part leaves. */
  title: string
  scrollPosition: SharedValue<number>
  /** The part that scrolls away. */
  top: ReactNode
  /** The tabs, which stay. */
  children: ReactNode
  /** The list has to leave this much room at its start. */
  onHeight: (height: number) => void
}

/** Lies over the top of a list, and moves with it until only its tabs are left. */
export default function FloatingHeader({
  navigation,
  title,
  scrollPosition,
  top,
  children,
  onHeight,
}: Props) {
  const [topHeight, setTopHeight] = useState(0)
  const headerStyle = useAnimatedStyle(() => ({
    transform: [{ translateY: -Math.min(scrollPosition.get(), topHeight || Infinity) }],
  }))
  const lineStyle = useAnimatedStyle(() => ({
    opacity: topHeight && clamp((scrollPosition.get() - topHeight + 10) / 20, 0, 1),
  }))
  useScrollAwareHeader({
    navigation,
    title,
    scrollPosition,
    startFadeInPosition: topHeight - 44,
    animationDistance: 20,
  })

  return (
    <Animated.View
      pointerEvents="box-none"
      style={[styles.header, headerStyle]}
      onLayout={({ nativeEvent }) => onHeight(nativeEvent.layout.height)}
    >
      <View
        style={styles.top}
        onLayout={({ nativeEvent }) => setTopHeight(nativeEvent.layout.height)}
      >
        {top}
      </View>
      <View style={styles.tabs}>{children}</View>
      <Animated.View style={[styles.line, lineStyle]} />
    </Animated.View>
  )
}

const styles = StyleSheet.create({
  header: {
    position: 'absolute',
    zIndex: 1,
    top: 0,
    left: 0,
    right: 0,
    backgroundColor: Colors.white,
  },
  line: {
    position: 'absolute',
    bottom: 0,
    left: 0,
    right: 0,
    height: 1,
    backgroundColor: Colors.gray2,
  },
  // Lists that open from here lie over the tabs. Swipes go through to the list below, which has no rows here.
  top: {
    ...readable,
    pointerEvents: 'box-none',
    zIndex: 1,
    paddingHorizontal: Spacing.Regular16,
    paddingTop: Spacing.Smallest8,
    paddingBottom: Spacing.Thick24,
  },
  tabs: {
    ...readable,
    paddingHorizontal: Spacing.Regular16,
    paddingBottom: Spacing.Smallest8,
  },
})
