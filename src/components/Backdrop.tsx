import { Pressable, StyleSheet } from 'react-native'
import Animated, { type SharedValue, useAnimatedStyle } from 'react-native-reanimated'
import { Colors } from 'src/styles/colors'

interface Props {
  /** From 0, when nothing is dimmed, to 1. */
  progress: SharedValue<number>
  /** How much is dimmed at progress 1. */
  opacity?: number
  color?: string
  onPress?: () => void
  testID?: string
}

/** Dims all that lies behind an overlay and catches the taps beside it. */
export default function Backdrop({
  progress,
  opacity = 0.5,
  color = Colors.black,
  onPress,
  testID,
}: Props) {
  const dimmed = useAnimatedStyle(() => ({ opacity: opacity * progress.get() }))
  return (
    <Pressable
      style={StyleSheet.absoluteFill}
      onPress={onPress}
      accessible={false}
      tabIndex={-1}
      testID={testID}
    >
      <Animated.View style={[StyleSheet.absoluteFill, { backgroundColor: color }, dimmed]} />
    </Pressable>
  )
}
